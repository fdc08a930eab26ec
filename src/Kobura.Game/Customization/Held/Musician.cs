using System.Globalization;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Customization;

/// <summary>Lets the player take instruments and play tools in the hands.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Musician : AvatarPart, IInHands
{
    private static readonly Engagement Kind = new("holds a toy", Bars.Hands, Bars.Hands);

    private static readonly (string, string)[] Keys = [("MenuDROP", "Put away")];

    int IInHands.Rank => Engagements.Does(Kind) ? 15 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Keys;

    // It is played by itself.
    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    [MenuRows("UTIL_LVL5", "V1")]
    private IReadOnlyList<ActionRow> Instruments() => Rows("Instruments");

    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 1)]
    private IReadOnlyList<ActionRow> PlayTools() => Rows("Play tools");

    private IReadOnlyList<ActionRow> Rows(string table) =>
    [
        .. ActionOption.Read("equipment", table).Select(o => new ActionRow(o.Text, () => Take(o), o.Icon)),
        .. Engagements.Does(Kind) ? (ActionRow[])[new("Put away", () => Engagements.End(Kind), "close")] : [],
    ];

    private void Take(ActionOption thing)
    {
        Engagements.Begin(Kind with
        {
            Begins = () =>
            {
                Object.Get<TakenUp>()?.Take(thing.Key);
                Body.setAnimationFloat("ai/MyIdle", int.Parse(thing.More[1], CultureInfo.InvariantCulture) / 10f);
            },
            Ends = () =>
            {
                Object.Get<TakenUp>()?.Take("");
                Body.setPreviousIdle();
            },
        });
    }
}
