namespace Kobura.Stage.Interface;

/// <summary>The regions of the window where texts drift.</summary>
public enum MotionTextPlace
{
    Center,
    UpperLeft,
    UpperRight,

    /// <summary>Passes more quickly than the others.</summary>
    UpperCenter,
    BottomLeft,
}
