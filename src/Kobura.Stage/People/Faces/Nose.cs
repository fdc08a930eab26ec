namespace Kobura.Stage.People;

public enum Nose
{
    /// <summary>Hardly more than a shade.</summary>
    Dot,

    /// <summary>Short, round and turned up.</summary>
    Snub,

    /// <summary>With a bridge that shows from the side.</summary>
    Straight,
}
