using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>A colour that a worn outfit keeps in fields of its own, such as "scarf_R" to "scarf_B".</summary>
internal sealed class ColorFields(string prefix, string parts = "RGB")
{
    private readonly FieldInfo[] _fields = [.. parts.Select(part => typeof(EquippedKobura).GetField($"{prefix}_{part}")!)];

    public Color Get(EquippedKobura worn) =>
        Color.FromParts(Part(worn, 0), Part(worn, 1), Part(worn, 2), _fields.Length > 3 ? Part(worn, 3) : 1f);

    public void Set(EquippedKobura worn, Color color)
    {
        var values = color.ToVector();
        for (int i = 0; i < _fields.Length; i++)
        {
            _fields[i].SetValue(worn, values[i]);
        }
    }

    private float Part(EquippedKobura worn, int i) => (float)_fields[i].GetValue(worn)!;
}
