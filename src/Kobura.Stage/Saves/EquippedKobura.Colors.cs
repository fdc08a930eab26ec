using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class EquippedKobura
{
    private static readonly Dictionary<string, ColorFields> Shadows = new()
    {
        ["UNIFORM"] = new("shadowUniform", "RGBA"),
        ["FACE"] = new("shadowFace", "RGBA"),
        ["HAIR"] = new("shadowHair", "RGBA"),
    };

    /// <summary>
    /// What is worn in a slot such as "SCARF" (see <see cref="OutfitSlot"/>), by its key in the catalogue;
    /// <see cref="Nothing"/> for nothing. A slot that doesn't exist stays empty.
    /// </summary>
    public string this[string slot]
    {
        get => OutfitSlot.Find(slot)?.Key(this) ?? Nothing;
        set => OutfitSlot.Find(slot)?.SetKey(this, value);
    }

    /// <summary>The chosen colour of a slot such as "SCARF"; white for a slot without one.</summary>
    public Color GetColor(string slot) => OutfitSlot.Find(slot)?.ColorOf(this) ?? Color.White;

    public void SetColor(string slot, Color color) => OutfitSlot.Find(slot)?.SetColor(this, color);

    public void ResetColor(string slot)
    {
        if (OutfitSlot.Find(slot) is { } known)
        {
            known.SetColor(this, known.UsualColor);
        }
    }

    /// <summary>The colour and strength of the shadows on "UNIFORM", "FACE" or "HAIR".</summary>
    public Color GetShadow(string part) => Shadows.GetValueOrDefault(part)?.Get(this) ?? Color.White;

    public void SetShadow(string part, Color color) => Shadows.GetValueOrDefault(part)?.Set(this, color);
}
