/*
 * Maps clothes keys to their gate by exact, case-sensitive match; other keys get None.
 */
namespace Kobura.Protocol.Looks;

public static class ClothesGates
{
    public static ClothesGate Of(string key) => key switch
    {
        "CAPE_3D" or "CAPE_3D_NO_NECK" => ClothesGate.Secret,
        "MERMAID_TAIL" or "MERMAID_NAGA_TAIL" => ClothesGate.Mermaid,
        _ => ClothesGate.None,
    };
}
