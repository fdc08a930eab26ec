/*
 * Lists the skills that loyalty points can buy and decides whether the player has one. Item ties a
 * skill to the shop's goods, and Field ties it to the profile, from which Skills fills its set.
 * IsOwned joins that set with the ways to have a skill without buying it.
 */
using Kobura.Game.Accounts;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.Economy;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <param name="Item">Name of the skill on the server.</param>
/// <param name="Field">Field of the profile that tells whether the player has the skill.</param>
public sealed record Skill(string Item, string Field, string Icon, string Title, string Text)
{
    /// <summary>
    /// Field has to match the name of a public field of BasicUser exactly, because Skills looks it
    /// up by reflection. A misspelt name raises no error; the skill just never counts as bought
    /// from the profile.
    /// </summary>
    public static readonly Skill
        Locks = new("ORDINARY_LOCKS", "ordinary_locks", "key", "Ordinary locks", "Open doors with a simple lock, such as the garden shed behind the school"),
        Architect = new("ARCHITECT", "solution_architect", "map", "Solution architect", "See all steps of a quest in the quest log"),
        Sprint = new("SPRINT", "koburas_sprint", "run", "Sprint", "Run much faster for a while") { IsFreeOutsideKX = true },
        Unseen = new("STEALTH", "koburas_stealth", "eye-off", "Unseen", "Nobody sees you for a while") { IsFreeOutsideKX = true },
        Witching = new("MAGIC", "koburas_magic", "magic", "Witching", "Turn somebody near you into an animal for a while") { IsFreeOutsideKX = true },
        ShortPauses = new("unlockCooldownReduction", "cooldown_reduction", "clock", "Short pauses", "Throw, cast and play again four times as soon"),
        MorePlaces = new("unlockXXLStorage", "xxl_storage", "folder", "More room", "Keep twice as many things online"),
        SharingPhotos = new("unlockSharePhoto", "share_photo", "camera", "Sharing photos", "Show your photos to everybody, and fly among the looks of a contest"),
        OthersPaintings = new("unlockSpecialOutfit", "outfit_plus_plus", "paint", "Paintings of others", "Wear what other players paint") { IsFreeOutsideKX = true };

    /// <summary>
    /// Has to stand below the skills: static initializers run from top to bottom, so higher up the
    /// list would hold nulls. Its order is also that of the cards in the menu.
    /// </summary>
    public static IReadOnlyList<Skill> All { get; } = [Locks, Architect, Sprint, Unseen, Witching, ShortPauses, MorePlaces, SharingPhotos, OthersPaintings];

    public bool IsFreeOutsideKX { get; init; }

    public bool IsOwned => (IsFreeOutsideKX && AllStaticMemberVariable.NOT_KX) || Skills.Has(this) || (this == SharingPhotos && IsSharingEarned);

    /// <summary>
    /// Found through its [Listed] mark, as a goal of the wheel. IsForQZ limits it to editions with
    /// the wheel of fortune, the same ones where wins count towards sharing below.
    /// </summary>
    [Listed]
    private static WheelGoal Goal { get; } = new(FreeSharing.LeastWheelWins, "Share your photos with everybody") { IsForQZ = true };

    /// <summary>
    /// With the wheel, the number of wins and the record play streak decide. Without it, small
    /// figures are needed and a level of at least FullAccessLevel; an edition with neither gives
    /// false.
    /// </summary>
    private static bool IsSharingEarned => EditionHas.WheelOfFortune
        ? FreeSharing.IsEarned(Wheels.WonCount, SaveGame.Instance.newJSON.jsonAI.rawPlayStreakRecord)
        : EditionHas.SmallFigures && Figure.Level >= Levels.FullAccessLevel;
}
