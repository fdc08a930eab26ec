namespace Kobura.Protocol.Looks;

public enum ClothesGate
{
    None,

    /// <summary>The player has found the secret "CAPE".</summary>
    Secret,

    Mermaid,
}
