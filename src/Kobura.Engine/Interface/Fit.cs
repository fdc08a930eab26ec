namespace Kobura.Engine;

public enum Fit
{
    /// <summary>Shows the whole picture, with free room at two sides.</summary>
    Contain,

    /// <summary>Fills the place and cuts off the rest of the picture.</summary>
    Cover,

    Stretch,
}
