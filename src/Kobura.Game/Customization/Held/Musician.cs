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
    [MenuRows("UTIL_LVL5", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Put away", ActionMenu.Instance.drop, "close"),
        .. ActionOption.Read("equipment", "Instruments").Select(o => new ActionRow(o.Text, () => Play(o), o.Icon)),
    ];

    private void Play(ActionOption instrument)
    {
        var (place, movement, sound) = (instrument.More[0], instrument.More[1], instrument.More[2]);
        Object.Get<HeldLook>()?.Take(place, ResourceContainer.Instance.Make("AIInstruments", instrument.Key));
        Object.Get<Posing>()?.Strike(movement);
        AudioManagerArchive.Instance.PlayAt(sound, Transform.Position);
    }
}
