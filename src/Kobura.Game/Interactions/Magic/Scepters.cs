/*
 * Offers the scepters of the "equipment" table for either hand and tells other code what a held
 * scepter protects against. Rows builds the menu from the table, and a click leads to Take, which
 * checks the rules and the condition before it changes the look. In each table row, More[1] names
 * an Immune value and More[2], if present, holds a condition. MissingCondition reads that
 * condition for both the menu and Take.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class Scepters : AvatarPart
{
    /// <summary>
    /// Only conditions on wheel wins become goals. The number starts after the six characters of
    /// "wheel ", so "wheel 50" gives 50.
    /// </summary>
    [Listed]
    private static IReadOnlyList<WheelGoal> Goals { get; } =
    [
        .. All().Where(static s => s.More.ElementAtOrDefault(2)?.StartsWith("wheel ", StringComparison.Ordinal) == true)
            .Select(static s => new WheelGoal(int.Parse(s.More[2].AsSpan(6), CultureInfo.InvariantCulture), s.Text)),
    ];

    /// <summary>
    /// Finds the scepter by its object's name, the table key plus "(Clone)". Renaming the object
    /// would lose the protection, as unknown names give None.
    /// </summary>
    public static Immune ProtectionOf(SceneObject held) =>
        All().FirstOrDefault(s => held.Name == s.Key + "(Clone)") is { } scepter ? Enum.Parse<Immune>(scepter.More[1]) : Immune.None;

    private static IEnumerable<ActionOption> All() => ActionOption.Read("equipment", "Scepters");

    /// <summary>
    /// Scepters with an unmet condition go to the end. The sort is stable, so both groups keep the
    /// order of the table.
    /// </summary>
    [MenuRows("UTIL_LVL4", "V4")]
    private IReadOnlyList<ActionRow> Rows() => HeldLook.Hands(left =>
    [
        new("Put away", () => Take(null, left), "close"),
        .. Hiding(left ? "LeftHand" : "RightHand"),
        .. All().Select(s => Row(s, left)).OrderBy(static r => r.IsMissing).Select(static r => r.Row),
    ]);

    private (ActionRow Row, bool IsMissing) Row(ActionOption scepter, bool left)
    {
        // Both TOTALITY values take the last case.
        var (icon, against) = Enum.Parse<Immune>(scepter.More[1]) switch
        {
            Immune.Throw => ("bolt", "against energy"),
            Immune.Magic => ("magic", "against magic"),
            Immune.Ice => ("snow", "against ice"),
            Immune.Shoe => ("shoe", "against shoes"),
            Immune.None => ("star", ""),
            _ => ("shield", "against everything"),
        };
        string missing = MissingCondition(scepter).Note;
        return (new ActionRow(scepter.Text, () => Take(scepter, left), icon, missing.Length > 0 ? missing : against), missing.Length > 0);
    }

    /// <summary>
    /// Gives no row if the hand is empty.
    /// </summary>
    private IEnumerable<ActionRow> Hiding(string hand)
    {
        if (Object.Get<Equipment>() is { } equipment && equipment.At(hand) is not null)
        {
            bool isHidden = equipment.IsHidden(hand);
            yield return new ActionRow(isHidden ? "Show it" : "Out of sight", () =>
            {
                equipment.Hide(hand, !isHidden);
                ActionMenu.Instance.CloseList();
            }, isHidden ? "eye" : "eye-off");
        }
    }

    /// <summary>
    /// A null scepter empties the hand.
    /// </summary>
    private void Take(ActionOption? scepter, bool left)
    {
        if (World.Get<HouseRules>().WhyNot(Customs.Magic) is { } refusal)
        {
            Tell(refusal);
            return;
        }

        // Rows with an unmet condition can still be clicked, so the refusal happens here.
        if (scepter is not null && MissingCondition(scepter) is { Refusal.Length: > 0 } missing)
        {
            Tell(missing.Refusal);
            return;
        }

        // Otherwise a hand hidden earlier could keep the new scepter out of sight.
        Object.Get<Equipment>()?.Hide(left ? "LeftHand" : "RightHand", false);
        Object.Get<HeldLook>()?.Change(worn => HeldThings.Hold(worn, left, scepter, null));
    }

    /// <summary>Reads a condition such as "wheel 50". Both texts are empty if the scepter has no condition or the player has met it.</summary>
    private static (string Note, string Refusal) MissingCondition(ActionOption scepter)
    {
        if (scepter.More.ElementAtOrDefault(2) is not { } need)
        {
            return ("", "");
        }

        var config = SaveGame.Instance.newJSON.jsonConfig;
        // A condition needs a word, a space and a number; without the number this throws.
        int number = int.Parse(need.Split(' ')[1], CultureInfo.InvariantCulture);
        // With "wheel 50", 49 wins give the note "50 wins" and 50 wins give empty texts. An
        // unknown word counts as met.
        return need.Split(' ')[0] switch
        {
            "wheel" when Wheels.WonCount < number => ($"{number} wins", $"Win {number} times at the wheel of fortune first"),
            "runes" when Runes.Total < number => ($"{number} runes", $"You need {number} runes"),
            "exclusive" when !(number == 13 ? config.SCEPTER_13 : config.SCEPTER_14) => ("exclusive", $"Unlock special content {number} first"),
            _ => ("", ""),
        };
    }
}
