using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interactions;

/// <summary>The scepters that the player has earned, one for each hand.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Scepters : AvatarPart
{
    /// <summary>What a thing in somebody's hand protects from.</summary>
    public static Immune ProtectionOf(SceneObject held) =>
        All().FirstOrDefault(s => held.Name == s.Key + "(Clone)") is { } scepter ? Enum.Parse<Immune>(scepter.More[1]) : Immune.None;

    private static IEnumerable<ActionOption> All() => ActionOption.Read("equipment", "Scepters");

    [MenuRows("UTIL_LVL4", "V4")]
    private IReadOnlyList<ActionRow> Rows() => HeldLook.Hands(left =>
    [
        new("Put away", () => Take(null, left), "close"),
        .. All().Select(s => new ActionRow(s.Text, () => Take(s, left), s.Icon, Missing(s).Note)).OrderBy(static r => r.Note.Length > 0),
    ]);

    private void Take(ActionOption? scepter, bool left)
    {
        if (scepter is not null && Missing(scepter) is { Refusal.Length: > 0 } missing)
        {
            Tell(missing.Refusal);
            return;
        }

        Object.Get<HeldLook>()?.Change(worn => HeldThings.Hold(worn, left, scepter, null));
    }

    /// <summary>What the player still lacks for a scepter that needs, say, "wheel 50"; empty if nothing.</summary>
    private static (string Note, string Refusal) Missing(ActionOption scepter)
    {
        if (scepter.More.ElementAtOrDefault(2) is not { } need)
        {
            return ("", "");
        }

        var config = SaveGame.Instance.newJSON.jsonConfig;
        int number = int.Parse(need.Split(' ')[1], CultureInfo.InvariantCulture);
        return need.Split(' ')[0] switch
        {
            "wheel" when AllStaticMemberVariable.wheelsUnlocked() < number => ($"{number} wins", $"Win {number} times at the wheel of fortune first"),
            "runes" when AllStaticMemberVariable.RUNES.TOTAL_RUNES < number => ($"{number} runes", $"You need {number} runes"),
            "exclusive" when !(number == 13 ? config.SCEPTER_13 : config.SCEPTER_14) => ("exclusive", $"Unlock special content {number} first"),
            _ => ("", ""),
        };
    }
}
