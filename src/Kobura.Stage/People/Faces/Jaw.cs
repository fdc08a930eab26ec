namespace Kobura.Stage.People;

/// <summary>What a face is like below the cheekbones.</summary>
public enum Jaw
{
    Full,
    Long,

    /// <summary>Narrow, down to a small chin.</summary>
    Pointed,
}
