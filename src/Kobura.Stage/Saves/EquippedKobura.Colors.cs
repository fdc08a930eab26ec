/*
 * Reads and changes an outfit's keys and colours by slot name. Keys and main colours go through
 * OutfitSlot, shadows through a table of ColorFields that reach the record's fields by reflection.
 * With an unknown name, reading gives Nothing or white and setting does nothing.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class EquippedKobura
{
    /// <summary>
    /// Prefix and letter make the field's name, such as shadowFace_A, so renaming those fields
    /// breaks the lookup.
    /// </summary>
    private static readonly Dictionary<string, ColorFields> Shadows = new()
    {
        ["UNIFORM"] = new("shadowUniform", "RGBA"),
        ["FACE"] = new("shadowFace", "RGBA"),
        ["HAIR"] = new("shadowHair", "RGBA"),
    };

    /// <summary>Catalogue key of the thing in a slot such as "SCARF"; <see cref="Nothing"/> for an empty or unknown slot.</summary>
    public string this[string slot]
    {
        get => OutfitSlot.Find(slot)?.Key(this) ?? Nothing;
        set => OutfitSlot.Find(slot)?.SetKey(this, value);
    }

    public Color GetColor(string slot) => OutfitSlot.Find(slot)?.ColorOf(this) ?? Color.White;

    public void SetColor(string slot, Color color) => OutfitSlot.Find(slot)?.SetColor(this, color);

    public void ResetColor(string slot)
    {
        if (OutfitSlot.Find(slot) is { } known)
        {
            known.SetColor(this, known.UsualColor);
        }
    }

    public Color GetShadow(string part) => Shadows.GetValueOrDefault(part)?.Get(this) ?? Color.White;

    public void SetShadow(string part, Color color) => Shadows.GetValueOrDefault(part)?.Set(this, color);
}
