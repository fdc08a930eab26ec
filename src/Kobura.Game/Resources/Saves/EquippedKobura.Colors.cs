using System.Reflection;
using Kobura.Engine;

namespace Kobura.Game.Resources.Saves;

public sealed partial class EquippedKobura
{
    private static readonly Color White = Color.White;

    /// <summary>The slots whose colour can be chosen, in the order in which looks travel to other players.</summary>
    public static readonly IReadOnlyList<ColorSlot> ColorSlots =
    [
        new("TAIL", "tail", White), new("GLASSES", "scouter", new(237, 22, 253)), new("EAR", "ear", new(167, 141, 141)),
        new("BELT", "belt", new(255, 224, 0)), new("LOOSE_SOCKS_LEFT", "lsl", White), new("LOOSE_SOCKS_RIGHT", "lsr", White),
        new("MASK", "mask", new(0, 117, 182)), new("EYEPATCH_RIGHT", "eyePatch", White), new("EYEPATCH_LEFT", "eyePatchLeft", White),
        new("WHISKERS", "whiskers", Color.Black), new("SCARF", "scarf", White), new("HORN", "horn", White), new("CROWN", "crown", White),
        new("TAIL_SPECIAL", "tailSpecial", White), new("HALO", "halo", White), new("CAPE", "cape", White),
        new("ARM_SCARF_LEFT", "armscarfleft", White), new("ARM_SCARF_RIGHT", "armscarfright", White),
        new("BANGLE_LEFT", "bangleleft", White), new("BANGLE_RIGHT", "bangleright", White), new("TIE_HAIR", "tiehair", White),
        new("TIE_FRONT", "tiefront", White), new("MERMAID", "mermaid", White),
        new("HAIR", "hair", new(0, 178, 68)), new("WING", "wing", White),
    ];

    /// <summary>The chosen colour of a slot such as "SCARF"; white for a slot without one.</summary>
    public Color GetColor(string slot) => Slot(slot)?.Get(this) ?? White;

    public void SetColor(string slot, Color color) => Slot(slot)?.Set(this, color);

    /// <summary>Gives a slot the colour that it has in the shop.</summary>
    public void ResetColor(string slot)
    {
        if (Slot(slot) is { } known)
        {
            known.Set(this, known.Usual);
        }
    }

    private static ColorSlot? Slot(string name) => ColorSlots.FirstOrDefault(s => s.Name == name);

    /// <summary>A slot with three colour fields in the record.</summary>
    public sealed class ColorSlot(string name, string prefix, Color usual)
    {
        private readonly FieldInfo[] _fields = [.. "RGB".Select(part => typeof(EquippedKobura).GetField($"{prefix}_{part}")!)];

        public string Name { get; } = name;

        public Color Usual { get; } = usual;

        /// <summary>Hair and wings have fields of their own in the record that travels; the others go as a list.</summary>
        public bool IsDynamic => Name is not ("HAIR" or "WING");

        public Color Get(EquippedKobura worn) => Color.FromParts(Part(worn, 0), Part(worn, 1), Part(worn, 2));

        public void Set(EquippedKobura worn, Color color)
        {
            var parts = color.ToVector();
            for (int i = 0; i < 3; i++)
            {
                _fields[i].SetValue(worn, parts[i]);
            }
        }

        private float Part(EquippedKobura worn, int i) => (float)_fields[i].GetValue(worn)!;
    }
}
