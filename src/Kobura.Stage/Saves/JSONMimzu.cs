/*
 * Keeps the worn parts of a small avatar as a list with one entry for each part type. A catalogue
 * entry is first turned into a storable part, which then replaces the part of the same type.
 * Positions, rotations, scales and colours are held in small classes of plain numbers, and colours
 * are converted on the way in and out.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The small avatar of the editions Village and Heights, put together from one part of each kind.</summary>
public sealed class JSONMimzu : LastingRecord
{
    public List<SmartCustomization> smartCustomizationList = [];
    public string username = "";
    public int level;
    public int rune;

    /// <summary>Wears a part from the catalogue, in place of the previous part of its kind. Each colour belongs to one place on the part.</summary>
    public void updateArray(JSONUniform entry, params IEnumerable<(int Index, Color Color)> colors) => updateArray(getSmartCustomization(entry, colors));

    /// <summary>
    /// Sorts the colours by index. Without colours the part gets one entry, white at index 0. A
    /// flag takes its texture folder from a constant, other types from the catalogue entry.
    /// </summary>
    public static SmartCustomization getSmartCustomization(JSONUniform entry, params IEnumerable<(int Index, Color Color)> colors) => new()
    {
        KEY = entry.key,
        TYPE = entry.type,
        VW_TYPE = entry.vwType,
        NODE = entry.node,
        TEXTURE_LINK = entry.textureLink,
        TEXTURE_SELECTED = entry.textureSelected,
        TEXTURE_DL = entry.type == AllStaticMemberVariable.CTYPES.FLAG ? AllStaticMemberVariable.MP_CLASS.MP_CLAN_FLAG_DIRECOTRY_NAME : entry.shopDlTexture,
        pos = new() { x = entry.px, y = entry.py, z = entry.pz },
        rot = new() { x = entry.rx, y = entry.ry, z = entry.rz },
        scale = new() { x = entry.sx, y = entry.sy, z = entry.sz },
        smartColor = [.. colors.DefaultIfEmpty((0, Color.White)).OrderBy(static c => c.Item1).Select(static c => new SmartColor(c.Item1, c.Item2))],
    };

    public void updateArray(SmartCustomization part)
    {
        // Removing first keeps one part per type; the new part goes to the end of the list, so
        // replacing changes the order.
        removeFromArray(part.TYPE);
        smartCustomizationList.Add(part);
    }

    /// <summary>
    /// Removes the first match only, which is enough while parts are added through updateArray. An
    /// unworn type changes nothing.
    /// </summary>
    public void removeFromArray(string type)
    {
        int place = smartCustomizationList.FindIndex(p => p.TYPE == type);
        if (place >= 0)
        {
            smartCustomizationList.RemoveAt(place);
        }
    }

    public sealed class SmartCustomization
    {
        public string KEY = "", TYPE = "", VW_TYPE = "", NODE = "", TEXTURE_LINK = "", TEXTURE_SELECTED = "", TEXTURE_DL = "";
        public SmartVector3 scale = new(), pos = new(), rot = new();
        public List<SmartColor> smartColor = [];

        /// <summary>
        /// For parts from getSmartCustomization this is the colour with the lowest index, not
        /// necessarily index 0.
        /// </summary>
        public Color getRealColorsFirst() => smartColor.Count > 0 ? smartColor[0].getColor() : Color.White;
    }

    public sealed class SmartVector3
    {
        public float x, y, z;
    }

    public sealed class SmartColor
    {
        public int index;
        public float r, g, b;

        public SmartColor()
        {
        }

        public SmartColor(int place, Color color)
        {
            // Only these three components are stored, and getColor rebuilds the colour from them.
            var parts = color.ToVector();
            (index, r, g, b) = (place, parts.X, parts.Y, parts.Z);
        }

        public Color getColor() => Color.FromParts(r, g, b);
    }
}
