namespace Kobura.Protocol.Looks;

/// <summary>What opens things to wear that can't just be put on.</summary>
public enum ClothesGate
{
    None,

    /// <summary>The secret "CAPE" of the chronicle.</summary>
    Secret,

    /// <summary>The special unlock for mermaids, in edition QZ alone.</summary>
    Mermaid,
}
