/*
 * Carries the extra items of one outfit over to another, once for the saved form and once for the
 * transfer form, and lists the transfer form's items by field name. The two Add methods and Fields
 * cover the same items, so a new kind of extra has to be entered in all three.
 */
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>
/// What a small avatar wears in addition to its parts, such as rings and things in its hands. The save game keeps these in the ordinary outfit.
/// </summary>
internal static class Besides
{
    /// <summary>
    /// Overwrites these fields in worn, even with empty values, and leaves its other clothes alone.
    /// from is only read.
    /// </summary>
    public static EquippedKobura Add(EquippedKobura worn, EquippedKobura from)
    {
        (worn.RINGS, worn.NAILS, worn.SPIKES, worn.ARMORS) = (from.RINGS, from.NAILS, from.SPIKES, from.ARMORS);
        (worn.SCEPTER_L, worn.SCEPTER_R, worn.STROKE_L, worn.STROKE_R) = (from.SCEPTER_L, from.SCEPTER_R, from.STROKE_L, from.STROKE_R);
        (worn.ASSET_EQUIPS_2_0, worn.STREAMING_TEXTURE_ASSET) = (from.ASSET_EQUIPS_2_0, from.STREAMING_TEXTURE_ASSET);
        return worn;
    }

    public static EquippedKoburaTransfer Add(EquippedKoburaTransfer look, EquippedKoburaTransfer from)
    {
        (look.RINGS, look.NAILS, look.SPIKES, look.ARMORS) = (from.RINGS, from.NAILS, from.SPIKES, from.ARMORS);
        (look.SCEPTER_L, look.SCEPTER_R, look.STROKE_L, look.STROKE_R) = (from.SCEPTER_L, from.SCEPTER_R, from.STROKE_L, from.STROKE_R);
        (look.ASSET_2_0_EQUIPS, look.STREAMING_TEXTURE_ASSET) = (from.ASSET_2_0_EQUIPS, from.STREAMING_TEXTURE_ASSET);
        // The transfer form carries this flag along with the items; the saved form above does not
        // copy it.
        look.flag_directoryIDKEY = from.flag_directoryIDKEY;
        return look;
    }

    /// <summary>
    /// The keys are the field names themselves, so renaming a field also changes its key.
    /// </summary>
    public static Dictionary<string, object> Fields(EquippedKoburaTransfer look) => new()
    {
        [nameof(look.RINGS)] = look.RINGS,
        [nameof(look.NAILS)] = look.NAILS,
        [nameof(look.SPIKES)] = look.SPIKES,
        [nameof(look.ARMORS)] = look.ARMORS,
        [nameof(look.SCEPTER_L)] = look.SCEPTER_L,
        [nameof(look.SCEPTER_R)] = look.SCEPTER_R,
        [nameof(look.STROKE_L)] = look.STROKE_L,
        [nameof(look.STROKE_R)] = look.STROKE_R,
        [nameof(look.ASSET_2_0_EQUIPS)] = look.ASSET_2_0_EQUIPS,
        [nameof(look.STREAMING_TEXTURE_ASSET)] = look.STREAMING_TEXTURE_ASSET,
        [nameof(look.flag_directoryIDKEY)] = look.flag_directoryIDKEY,
    };
}
