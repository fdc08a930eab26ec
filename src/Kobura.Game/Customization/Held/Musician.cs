using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Customization;

/// <summary>Plays an instrument.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Musician : AvatarPart
{
    private static readonly Engagement Kind = new("plays music", Bars.Hands, Bars.Hands) { WayOut = "DROP" };

    [MenuRows("UTIL_LVL5", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Put away", () => Engagements.End(Kind), "close"),
        .. ActionOption.Read("equipment", "Instruments").Select(o => new ActionRow(o.Text, () => Play(o), o.Icon)),
    ];

    private void Play(ActionOption instrument)
    {
        var (place, movement, sound) = (instrument.More[0], instrument.More[1], instrument.More[2]);
        Engagements.Begin(Kind with { Begins = Begin, Ends = () => Object.Get<HeldLook>()?.Show() });

        void Begin()
        {
            (string, SceneObject?)[] other = instrument.More.Count > 4 ? [(instrument.More[4], Make(instrument.More[3]))] : [];
            Object.Get<HeldLook>()?.Take([(place, Make(instrument.Key)), .. other]);
            Object.Get<Posing>()?.Strike(movement);
            AudioManagerArchive.Instance.PlayAt(sound, Transform.Position);
        }
    }

    private static SceneObject? Make(string thing) => ResourceContainer.Instance.Make("AIInstruments", thing);
}
