namespace Kobura.Engine;

public readonly record struct ClipEvent(float Time, string Name, string Argument);

/// <summary>A component that receives the events of the clips that play on its object. It must ignore names that it doesn't know.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, string argument);
}
