namespace Kobura.Stage.Interface;

/// <summary>The regions of the window for floating texts.</summary>
public enum MotionTextPlace
{
    Center,
    UpperLeft,
    UpperRight,

    /// <summary>The upper middle. Texts disappear faster here.</summary>
    UpperCenter,
    BottomLeft,
}
