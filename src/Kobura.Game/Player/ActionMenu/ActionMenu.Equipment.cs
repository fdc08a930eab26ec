/*
 * Offers lists of scepters, ribbons, torches, instruments and rings, read from the "equipment"
 * table, and applies what the player picks. Scepters, ribbons and rings are part of the saved
 * look: they go through Change, which edits the save, stores it and shows the result. Instruments
 * go through Take, which only fills the avatar's places for the moment, so the next Change puts
 * the saved look back. Torches touch neither and set the Flashlight directly. Conditions are
 * checked by Missing for scepters and by rank for rings.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>What the player takes in the avatar's hands and puts on its fingers.</summary>
public sealed partial class ActionMenu
{
    private const string Table = "equipment";

    /// <summary>
    /// Null without a target player; otherwise the component is added at first use.
    /// </summary>
    private static Equipment? Worn => UIOptions.Instance.targetPlayer?.GetOrAdd<Equipment>();

    /// <summary>
    /// The third extra column of a scepter, if there is one, says what it needs, such as "wheel
    /// 50". An empty need leaves it open to everybody.
    /// </summary>
    public void doScepters() => ToggleList("Scepters", () => Hands("Scepters", static o => o.More.Count > 2 ? o.More[2] : "", TakeScepter));

    /// <summary>Ribbons and pompoms.</summary>
    public void doStrokes() => ToggleList("Ribbons", () => Hands("Ribbons", static _ => "", static (option, left) => Hold(left, null, option)));

    /// <summary>
    /// The extra columns are colour and range; putting away is a range of 0. The invariant culture
    /// keeps a decimal point in the table readable under every system language.
    /// </summary>
    public void doFlashlight() => ToggleList("Torches", static () =>
    [
        new("Put away", static () => Light(Color.White, 0f), "close"),
        .. ActionOption.Read(Table, "Torches").Select(static o => new ActionRow(o.Text, () => Light(Color.FromHex(o.More[0]), float.Parse(o.More[1], CultureInfo.InvariantCulture)), o.Icon)),
    ]);

    public void doInstruments() => ToggleList("Instruments", () =>
    [
        new("Put away", drop, "close"),
        .. ActionOption.Read(Table, "Instruments").Select(o => new ActionRow(o.Text, () => PlayInstrument(o), o.Icon)),
    ]);

    public void doRings() => ToggleList("Rings", Fingers);

    private static void Light(Color color, float range) => UIOptions.Instance.targetPlayer?.Get<Flashlight>()?.Light(color, range);

    /// <summary>
    /// At most one of scepter and ribbon is given; both are null when the hand is to be emptied.
    /// </summary>
    private static void Hold(bool left, ActionOption? scepter, ActionOption? ribbon) =>
        Change(worn => HeldThings.Hold(worn, left, scepter, ribbon));

    /// <summary>
    /// The change must edit the object it receives, since it returns nothing. Protect and ShowHeld
    /// fetch the equipment again, so they come after the change, or they would work from the old
    /// look.
    /// </summary>
    private static void Change(Action<EquippedKobura> change)
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        change(worn);
        SaveGame.Instance.autoSaveReturn();
        Protect();
        ShowHeld();
    }

    /// <summary>Scepters keep off what others throw, also those that the avatar brought along.</summary>
    private static void Protect()
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        AllStaticMemberVariable.PLAYER_IMMUNE_L = HeldThings.ProtectionOf(worn, left: true);
        AllStaticMemberVariable.PLAYER_IMMUNE_R = HeldThings.ProtectionOf(worn, left: false);
    }

    /// <summary>Takes what the saved look says in the hands again, in place of an instrument or a tool.</summary>
    private static void ShowHeld()
    {
        AudioManagerArchive.Instance.Play("gunHide");
        if (UIOptions.Instance.targetPlayer is { } player)
        {
            // Take may have put an instrument on the lap, and the saved look fills the hands, so
            // the lap is emptied here. Worn cannot be null inside this check, as it depends on the
            // same target player.
            Worn!.Put("Lap", null);
            HeldThings.Show(player, SaveGame.Instance.getKoburasEquipment());
        }
    }

    /// <summary>First the hand, then what to take in it.</summary>
    private IReadOnlyList<ActionRow> Hands(string group, Func<ActionOption, string> needs, Action<ActionOption?, bool> take)
    {
        return [Hand("Right hand", false), Hand("Left hand", true)];

        // Options that are still locked stay in the list with a note on what they lack, but after
        // the usable ones. False sorts before true and the sort is stable, so both groups keep the
        // order of the table.
        ActionRow Hand(string name, bool left) => new(
            name,
            () => ShowList(
                name,
                [new("Put away", () => take(null, left), "close"), .. ActionOption.Read(Table, group).Select(o => new ActionRow(o.Text, () => take(o, left), o.Icon, Missing(needs(o)).Note)).OrderBy(static r => r.Note.Length > 0)],
                () => ShowList(group, Hands(group, needs, take))),
            "hand")
        { Opens = true };
    }

    private void TakeScepter(ActionOption? scepter, bool left)
    {
        // Locked rows can still be pressed, so the need is checked again here, and a refusal
        // leaves hands and save as they were. Null means "Put away" and needs nothing.
        if (scepter is not null && Missing(scepter.More.ElementAtOrDefault(2) ?? "") is { Refusal.Length: > 0 } missing)
        {
            Tell(missing.Refusal);
            return;
        }

        Hold(left, scepter, null);
    }

    /// <summary>What the player still lacks for something that needs, say, "wheel 50"; empty if nothing.</summary>
    private static (string Note, string Refusal) Missing(string need)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        if (need.Length == 0)
        {
            return ("", "");
        }

        // A need is a word and a number with a space between, and both must be there. With 30
        // wins, "wheel 50" gives the note "50 wins"; with 50 it gives nothing. For "exclusive", 13
        // reads SCEPTER_13 and any other number SCEPTER_14. An unknown word counts as no need.
        int number = int.Parse(need.Split(' ')[1], CultureInfo.InvariantCulture);
        return need.Split(' ')[0] switch
        {
            "wheel" when AllStaticMemberVariable.wheelsUnlocked() < number => ($"{number} wins", $"Win {number} times at the wheel of fortune first"),
            "runes" when AllStaticMemberVariable.RUNES.TOTAL_RUNES < number => ($"{number} runes", $"You need {number}+ Runes"),
            "exclusive" when !(number == 13 ? config.SCEPTER_13 : config.SCEPTER_14) => ("exclusive", $"You need Exclusive Content {number} Unlocked"),
            _ => ("", ""),
        };
    }

    /// <summary>Takes something for a while, in place of what the hands hold otherwise.</summary>
    private void Take(string place, SceneObject? thing)
    {
        // All three places are cleared first, so that a thing for the lap does not share the
        // avatar with a scepter in the hand. The save is left alone.
        foreach (string free in (string[])["RightHand", "LeftHand", "Lap"])
        {
            Worn?.Put(free, null);
        }

        Worn?.Put(place, thing);
        showDrop();
    }

    private void PlayInstrument(ActionOption instrument)
    {
        // The extra columns are, in this order, the place, the movement and the sound. A target
        // player must be present, since the sound is played at its position.
        var (place, movement, sound) = (instrument.More[0], instrument.More[1], instrument.More[2]);
        Take(place, ResourceContainer.Instance.Make("AIInstruments", instrument.Key));
        Strike(movement);
        AudioManagerArchive.Instance.PlayAt(sound, UIOptions.Instance.targetPlayer!.Transform.Position);
    }

    private IReadOnlyList<ActionRow> Fingers() =>
        [.. ActionOption.Read(Table, "Fingers").Select(f => new ActionRow(f.Text, () => ShowRings(f), f.Icon) { Opens = true })];

    private void ShowRings(ActionOption finger) => ShowList(finger.Text, RingsFor(finger), () => ShowList("Rings", Fingers()));

    private IReadOnlyList<ActionRow> RingsFor(ActionOption finger)
    {
        // A ring opens at its own rank: with a highest rank of 3, a ring that asks for 3 leads to
        // the colours, while one that asks for 4 shows a lock and only tells the player why.
        int rank = SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK;
        return
        [
            new("Take off", () => Change(worn => HeldThings.PutOn(worn, finger.Key, null, 0)), "close"),
            .. ActionOption.Read(Table, "Rings").Select(ring =>
                int.Parse(ring.More[1], CultureInfo.InvariantCulture) > rank
                    ? new ActionRow(ring.Text, static () => Tell("Your Relationship RANK is not HIGH enough"), "lock")
                    : new ActionRow(ring.Text, () => ShowList(ring.Text, ColorsFor(finger, ring), () => ShowRings(finger)), ring.Icon) { Opens = true }),
        ];
    }

    /// <summary>
    /// The colour is passed on as its position in the "Colours" table, so a row inserted there
    /// shifts the number of those after it.
    /// </summary>
    private static IReadOnlyList<ActionRow> ColorsFor(ActionOption finger, ActionOption ring) =>
        [.. ActionOption.Read(Table, "Colours").Select((c, i) => new ActionRow(c.Text, () => Change(worn => HeldThings.PutOn(worn, finger.Key, ring, i)), c.Icon))];
}
