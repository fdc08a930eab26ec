/*
 * Puts an instrument or a play tool in the player's hands as an engagement. A menu row calls Take,
 * whose Begins callback fills the hand and sets the pose, and whose Ends callback undoes both. The
 * menu and PutDown end it through Engagements rather than by emptying the hand themselves. While
 * it lasts, the IInHands members offer the matching keys, and a play tool can also be swung.
 */
using System.Globalization;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization;

/// <summary>Lets the player take toys in the hands: instruments, and play tools to swing.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Musician : AvatarPart, IInHands
{
    private static readonly Engagement Kind = new("holds a toy", Bars.Hands, Bars.Hands);

    private const string PlayToolTable = "Play tools";

    private static readonly (string, string)[] InstrumentKeys = [("MenuDROP", "Put away")], PlayToolKeys = [("Strike", "Swing"), ("MenuDROP", "Put away")];

    private bool _isTool;

    /// <summary>
    /// _isTool keeps its value after the toy is put away, so it counts only while the engagement
    /// lasts.
    /// </summary>
    public bool HasPlayTool => _isTool && Engagements.Does(Kind);

    int IInHands.Rank => Engagements.Does(Kind) ? 15 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => HasPlayTool ? PlayToolKeys : InstrumentKeys;

    void IInHands.Use()
    {
        if (HasPlayTool)
        {
            Object.Get<Sparring>()?.Swing();
        }
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    [MenuRows("UTIL_LVL5", "V1")]
    private IReadOnlyList<ActionRow> Instruments() => Rows("Instruments");

    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 1)]
    private IReadOnlyList<ActionRow> PlayTools() => Rows(PlayToolTable);

    /// <summary>
    /// The row for putting away is there only while a toy is held, whichever of the two tables it
    /// came from.
    /// </summary>
    private IReadOnlyList<ActionRow> Rows(string table) =>
    [
        .. ActionOption.Read("equipment", table).Select(o => new ActionRow(o.Text, () => Take(o, table == PlayToolTable), o.Icon)),
        .. Engagements.Does(Kind) ? (ActionRow[])[new("Put away", () => Engagements.End(Kind), "close")] : [],
    ];

    private void Take(ActionOption thing, bool isTool)
    {
        ActionMenu.Instance.CloseList();
        // This copy carries the callbacks for the chosen thing. Does and End are given the plain
        // Kind, so recognising the engagement can't rest on the callbacks.
        Engagements.Begin(Kind with
        {
            Begins = () =>
            {
                Body.m_EquippedWithKatana = _isTool = isTool;
                Object.Get<TakenUp>()?.Take(thing.Key);
                // The table gives the idle pose in tenths, so 25 becomes 2.5.
                Body.setAnimationFloat("ai/MyIdle", int.Parse(thing.More[1], CultureInfo.InvariantCulture) / 10f);
            },
            Ends = () =>
            {
                Object.Get<TakenUp>()?.Take("");
                Body.m_EquippedWithKatana = false;
                Body.setPreviousIdle();
            },
        });
    }
}
