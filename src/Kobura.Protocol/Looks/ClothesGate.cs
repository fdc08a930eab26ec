namespace Kobura.Protocol.Looks;

public enum ClothesGate
{
    None,

    /// <summary>The player has found the secret "CAPE".</summary>
    Secret,

    /// <summary>The player has the special unlock for mermaids. Only in edition QZ.</summary>
    Mermaid,
}
