using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>An item that a player made. An item can be worn in several ways at once: <c>combination_name</c> names one way.</summary>
public sealed class Asset20
{
    public string category = "", assetName = "", asset_id = "", combination_name = "";
    public int costTotal, live;
}

/// <summary>Things worn in several places of the body, each place with a field of its own.</summary>
public abstract class PlacedItems : LastingRecord
{
    /// <summary>Highest rank of friendship that the player has reached. It decides which rings the player may wear.</summary>
    public int HIGHEST_RANK;

    /// <summary>
    /// Puts an item on a place, named as in menus ("R_PINKY", "L_THIGH"), with its colour if it has one.
    /// Returns false if there is no such place, as for a menu's "EXIT".
    /// </summary>
    public bool Put(string place, int item, int? color = null)
    {
        string field = FieldOf(place);
        if (GetType().GetField(field) is not { } found)
        {
            return false;
        }

        found.SetValue(this, item);
        if (color is { } chosen)
        {
            GetType().GetField(field + "C")?.SetValue(this, chosen);
        }

        return true;
    }

    /// <summary>The item on a place and its colour; item 1 is nothing.</summary>
    public (int Item, int Color) At(string place)
    {
        string field = FieldOf(place);
        return ((int?)GetType().GetField(field)?.GetValue(this) ?? 1, (int?)GetType().GetField(field + "C")?.GetValue(this) ?? 1);
    }

    /// <summary>The records keep older names for two parts of the leg.</summary>
    private static string FieldOf(string place) => place.ToLowerInvariant().Replace("thigh", "thives").Replace("calves", "calpes");

    public void updateHighestRank(int rank) => HIGHEST_RANK = Math.Max(HIGHEST_RANK, rank);
}

/// <summary>Rings by finger; 1 is none.</summary>
public sealed class Rings : PlacedItems
{
    public int r_pinky = 1, r_ring = 1, r_middle = 1, r_index = 1, l_pinky = 1, l_ring = 1, l_middle = 1, l_index = 1;
}

/// <summary>Acrylic nails by finger (1 is none) and their colours (6 is pink).</summary>
public sealed class Nails : PlacedItems
{
    public int r_pinky = 1, r_ring = 1, r_middle = 1, r_index = 1, r_thumb = 1, l_pinky = 1, l_ring = 1, l_middle = 1, l_index = 1, l_thumb = 1;

    public int
        r_pinkyC = 6, r_ringC = 6, r_middleC = 6, r_indexC = 6, r_thumbC = 6,
        l_pinkyC = 6, l_ringC = 6, l_middleC = 6, l_indexC = 6, l_thumbC = 6;
}

/// <summary>Spikes or armour by limb (1 is none) and their colours (6 is pink).</summary>
public sealed class LimbItems : PlacedItems
{
    public int r_arm = 1, r_forearm = 1, r_thives = 1, r_calpes = 1, l_arm = 1, l_forearm = 1, l_thives = 1, l_calpes = 1;

    public int
        r_armC = 6, r_forearmC = 6, r_thivesC = 6, r_calpesC = 6, l_armC = 6, l_forearmC = 6, l_thivesC = 6, l_calpesC = 6;
}

/// <summary>Names of worn pictures that players painted, for <see cref="People.PaintingReader"/>; empty for none.</summary>
public sealed class StreamingTextureAsset
{
    public string uniformID = "", faceID = "", hairID = "";

    public string IdOf(PaintedPart part) => part.Slot switch
    {
        "UNIFORM" => uniformID,
        "FACE" => faceID,
        _ => hairID,
    };

    public void setIdAndType(string id, string type)
    {
        switch (type)
        {
            case "UNIFORM": uniformID = id; break;
            case "FACE": faceID = id; break;
            case "HAIR": hairID = id; break;
        }
    }
}
