namespace Kobura.Engine;

/// <summary>Something that happens at a moment of a clip, such as a foot touching the ground.</summary>
public readonly record struct ClipEvent(float Time, string Name, string Argument);

/// <summary>A component that receives the events of the clips that play on its object. It ignores names that it doesn't know.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, string argument);
}
