/*
 * Reads the catalogue of wearable things from the wardrobe table and puts them on a character's
 * record or takes them off. The rows and the index by key are built on first use and then kept.
 * PutOn also clears what doesn't go with the new thing, so code that sets a slot directly has to
 * see to that itself.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Painting;
using Kobura.Protocol.Texts;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

public static class Wearables
{
    private static readonly Lazy<IReadOnlyList<JSONUniform>> Rows = new(static () => RecordTable.Read<JSONUniform>(TextTable.Read("wardrobe")));
    /// <summary>
    /// Keys must be unique, since ToDictionary throws on a second one.
    /// </summary>
    private static readonly Lazy<Dictionary<string, JSONUniform>> ByKey = new(static () => Rows.Value.ToDictionary(static u => u.key));

    public static IReadOnlyList<JSONUniform> All => Rows.Value;

    /// <summary>Null for an empty slot, and for keys that this version of the game doesn't know.</summary>
    public static JSONUniform? Find(string? key) => key is null or "" or EquippedKobura.Nothing ? null : ByKey.Value.GetValueOrDefault(key);

    /// <summary>Invisible wings are put on, as flying needs them.</summary>
    public static void TakeOff(EquippedKobura worn)
    {
        foreach (var slot in OutfitSlot.All.Where(static s => s.Name is not ("UNIFORM" or "HAIR" or "LENSE")))
        {
            slot.SetKey(worn, EquippedKobura.Nothing);
        }

        worn.wing_KEY = EquippedKobura.InvisibleWings;
        worn.STREAMING_TEXTURE_ASSET = new();
        worn.ASSET_EQUIPS_2_0 = [];
    }

    public static void PutOn(EquippedKobura worn, JSONUniform thing)
    {
        worn[thing.type] = thing.key;
        if (thing.type == "UNIFORM" || thing.type == PaintedPart.Clothes.PrintSlot)
        {
            // A uniform or print replaces the painting on the clothes; the empty name removes that
            // without touching the print slot just set.
            PutOn(worn, PaintedPart.Clothes, "");
            if (thing.type == "UNIFORM" && Dresser.HasTrousers(thing.key))
            {
                (worn.looseSocksLeft_KEY, worn.looseSocksRight_KEY) = (EquippedKobura.Nothing, EquippedKobura.Nothing);
            }
        }
        else if (PaintedPart.All.FirstOrDefault(p => p.PrintSlot == thing.type) is { } part)
        {
            PutOn(worn, part, "");
        }

        // A thing without a colour leaves the slot's colour as it was.
        if (thing.color.Length > 0)
        {
            worn.SetColor(thing.type, Color.FromHex(thing.color));
        }
    }

    /// <param name="painting">Name in <see cref="Paintings"/>; an empty one removes the painting.</param>
    public static void PutOn(EquippedKobura worn, PaintedPart part, string painting)
    {
        worn.STREAMING_TEXTURE_ASSET.setIdAndType(painting, part.Slot);
        // A painting and a print exclude each other, so a named painting empties the print slot.
        if (painting.Length > 0)
        {
            worn[part.PrintSlot] = EquippedKobura.Nothing;
        }
    }
}
