using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>Brings records of looks up to date. In version 0, white and the default green stood for brown hair.</summary>
internal static class OldLooks
{
    public const int NewestVersion = 1;

    private static readonly Color OldDefaultHairColor = Color.FromHex("#00B244");

    public static void Renew(EquippedKobura worn)
    {
        if (worn.lookVersion >= NewestVersion)
        {
            return;
        }

        worn.lookVersion = NewestVersion;
        worn.uniform_KEY = OutfitKeys.KnownOrSimilar(worn.uniform_KEY);
        if (worn.GetColor("HAIR") is var hair && (hair == Color.White || hair == OldDefaultHairColor))
        {
            worn.ResetColor("HAIR");
        }

        // In version 0 everybody could fly. Now it takes wings.
        worn.wing_KEY = worn.wing_KEY == EquippedKobura.Nothing ? EquippedKobura.InvisibleWings : worn.wing_KEY;

        // Version 0 gave new players socks, but didn't show them.
        (worn.looseSocksLeft_KEY, worn.looseSocksRight_KEY) = (EquippedKobura.Nothing, EquippedKobura.Nothing);
    }

    /// <summary>Brings a girl's outfit up to date, and fills its empty slots with things from her usual outfit.</summary>
    /// <param name="usual">The girl's outfit in a new game.</param>
    public static void Renew(JSONQuessa.Outfit worn, JSONQuessa.Outfit usual)
    {
        if (worn.lookVersion >= NewestVersion)
        {
            return;
        }

        var (now, then) = (worn.ToWorn(), usual.ToWorn());
        now.lookVersion = 0;
        Renew(now);
        foreach (var slot in OutfitSlot.All.Where(s => s.Key(now) == EquippedKobura.Nothing))
        {
            slot.SetKey(now, slot.Key(then));
            slot.SetColor(now, slot.ColorOf(then));
        }

        worn.WearLike(now);
        worn.lookVersion = NewestVersion;
    }
}
