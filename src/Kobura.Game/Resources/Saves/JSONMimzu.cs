/*
 * Holds a player's avatar as a list of parts, with the names and numbers that go with it. Parts
 * are told apart by TYPE: updateArray and removeFromArray look them up by it, and the "UNIFORM"
 * part decides which body isType2 reports. The nested records keep plain numbers and turn them
 * into engine vectors and colours on request.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Resources.Saves;

/// <summary>The avatar of the Mimzu editions, put together from one part of each kind.</summary>
public sealed class JSONMimzu : LastingRecord
{
    public List<SmartCustomization> smartCustomizationList = [];
    public string username = "";
    public int level;
    public string clanName = "", clanAbbreviation = "", clanRank = "";
    public int rune;

    /// <summary>
    /// False without a uniform, and also when its VW_TYPE is null or empty.
    /// </summary>
    public bool isType2() => smartCustomizationList.Find(static p => p.TYPE == "UNIFORM") is { VW_TYPE.Length: > 0 };

    /// <summary>Wears a part in place of the one of its kind.</summary>
    public void updateArray(SmartCustomization part)
    {
        // Removing first keeps one part of a kind; the new one goes to the end of the list, not to
        // the old place.
        removeFromArray(part.TYPE);
        smartCustomizationList.Add(part);
    }

    /// <summary>
    /// Takes out the first match only, and does nothing if there is none.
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
        /// <summary>
        /// For the second body getNode cuts "_root" before it looks for "/center":
        /// "/center_root/Head" becomes "Character1_Reference/Head/MimzuType2HeadHelper".
        /// </summary>
        public string KEY = "", TYPE = "", VW_TYPE = "", NODE = "", TEXTURE_LINK = "", TEXTURE_SELECTED = "", TEXTURE_DL = "";
        public SmartVector3 scale = new(), pos = new(), rot = new();
        public List<SmartColor> smartColor = [];

        /// <summary>
        /// In list order, whatever index says, and read anew at each enumeration.
        /// </summary>
        public IEnumerable<Color> getRealColors() => smartColor.Select(static c => c.getColor());

        public Color getRealColorsFirst() => smartColor.Count > 0 ? smartColor[0].getColor() : Color.White;

        /// <summary>The bone that carries it; the second body has other names.</summary>
        public string getNode(bool type2) => type2
            ? NODE.Replace("_root", "").Replace("/center", "Character1_Reference") + "/MimzuType2HeadHelper"
            : NODE;
    }

    public sealed class SmartVector3
    {
        public float x, y, z;

        public Vector3 getVector3() => new(x, y, z);
    }

    public sealed class SmartColor
    {
        public int index;
        public float r, g, b;

        public Color getColor() => Color.FromParts(r, g, b);
    }
}
