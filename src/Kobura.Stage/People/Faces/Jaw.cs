namespace Kobura.Stage.People;

public enum Jaw
{
    Full,
    Long,

    /// <summary>Narrow, down to a small chin.</summary>
    Pointed,
}
