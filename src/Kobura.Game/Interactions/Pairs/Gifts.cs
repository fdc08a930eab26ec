/*
 * Puts a gift in an avatar's hand and passes it on when one player gives it to another. For the
 * own avatar, OnFrame picks the gift afresh, an offered one before _ownGift, and Show swaps the
 * model. Other avatars get the same number as one byte through IShown. Begin and End enclose a
 * handover and change only _ownGift, which the next frame turns into a visible gift.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[PartOf(Home.Avatar)]
public sealed class Gifts : AvatarPart, IShown, IInHands
{
    private const float HandoverSeconds = 1.1f;

    private static readonly Engagement Kind = new("has a gift", Bars.Hand, Bars.Hand);

    private static readonly (string, string)[] Keys = [("MenuDROP", "Put away")];

    private Routine? _handover;
    private string _ownGift = "";
    /// <summary>
    /// What is in the hand now, and what was last told. They are separate because Begin may empty a
    /// giver's hand early: the old number, told again, then equals _toldNumber and doesn't bring
    /// the gift back.
    /// </summary>
    private byte _shownNumber, _toldNumber;
    private bool _isHoldingOut;

    public static IReadOnlyList<ActionOption> All { get; } = [.. ActionOption.Read("equipment", "Gifts")];

    int IShown.Length => 1;

    int IInHands.Rank => Engagements.Does(Kind) ? 15 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Keys;

    internal static string NameOf(string gift) => All.First(g => g.Key == gift).Text;

    private static string GiftOf(Accord it) => it.What.Gift(it.Option);

    internal void Begin(Accord it)
    {
        _ownGift = it.IsMine ? GiftOf(it) : _ownGift;
        _handover = StartRoutine(Hand());

        IEnumerable<Wait> Hand()
        {
            // Both sides switch 0.5 + 1.1 = 1.6 seconds after the start, the giver to nothing and
            // the receiver to the gift.
            yield return Wait.Seconds(PairGames.Giving.ArrivalSeconds + HandoverSeconds);
            _ownGift = it.IsMine ? "" : GiftOf(it);
            if (!it.IsMine)
            {
                // The news that the giver's hand is empty arrives later.
                it.Other.Object.Get<Gifts>()?.Show(0);
            }

            AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
        }
    }

    internal void End(Accord it)
    {
        // Stopped first, so that a handover cut short can't set _ownGift afterwards.
        _handover?.Stop();
        if (it.IsMine)
        {
            _ownGift = "";
        }
        else if (_ownGift.Length > 0)
        {
            // The receiver keeps the gift as an engagement of its own, and putting it down clears
            // _ownGift through Ends.
            Engagements.Begin(Kind with { Ends = () => _ownGift = "" });
        }
    }

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    void IShown.Note(Span<byte> into) => into[0] = _shownNumber;

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        if (told[0] != _toldNumber)
        {
            Show(_toldNumber = told[0]);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (IsOwn)
        {
            var asks = Object.Get<Invitations>()?.Question;
            string offered = asks is { IsMine: true } ? GiftOf(asks) : "";
            HoldOutTo(offered.Length > 0 ? asks!.Other : null);
            string gift = offered.Length > 0 ? offered : _ownGift;
            Show(All.NumberOf(g => g.Key == gift));
        }
    }

    private void HoldOutTo(Avatar? other)
    {
        // Reads as (other is not null) == _isHoldingOut, so the animation and the turn start only
        // on a change, though OnFrame calls this each frame.
        if (other is not null == _isHoldingOut)
        {
            return;
        }

        _isHoldingOut = other is not null;
        Object.Get<Animator>()?.Play(_isHoldingOut ? "hold-out" : PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.3f);
        if (other is { IsDestroyed: false })
        {
            Object.Get<ThirdPersonCharacter>()?.TurnTo(other.Transform.Position);
        }
    }

    /// <param name="number">Number of the gift, from 1; 0 for none.</param>
    private void Show(byte number)
    {
        if (number != _shownNumber)
        {
            _shownNumber = number;
            Object.GetOrAdd<Equipment>().Put(Equipment.GiftPlace, All.At(number) is { } gift ? ResourceContainer.Instance.Make("AIGifts", gift.Key) : null);
        }
    }
}
