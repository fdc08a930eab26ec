namespace Kobura.Engine;

/// <summary>How a picture fills its place.</summary>
public enum Fit
{
    /// <summary>Whole, with free room at two sides.</summary>
    Contain,

    /// <summary>Fills the place; what stands over is cut.</summary>
    Cover,

    /// <summary>Pulled to the shape of the place.</summary>
    Stretch,
}
