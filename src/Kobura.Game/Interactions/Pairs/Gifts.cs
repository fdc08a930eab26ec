using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>A gift in an avatar's hand, visible to all players.</summary>
[PartOf(Home.Avatar)]
public sealed class Gifts : AvatarPart, IShown, IInHands
{
    private const float Handing = 1.1f;

    private static readonly Engagement Kind = new("has a gift", Bars.Hand, Bars.Hand);

    private static readonly (string, string)[] Keys = [("MenuDROP", "Put away")];

    private Routine? _hands;
    private string _own = "";
    private byte _shown;
    private bool _holdsOut;

    /// <summary>The keys are also the names of the models.</summary>
    public static IReadOnlyList<ActionOption> All { get; } = [.. ActionOption.Read("equipment", "Gifts")];

    int IShown.Length => 1;

    int IInHands.Rank => Engagements.Does(Kind) ? 15 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Keys;

    internal static string NameOf(string gift) => All.First(g => g.Key == gift).Text;

    private static string In(Accord it) => it.What.Gift(it.Option);

    internal void Begin(Accord it)
    {
        _own = it.IsMine ? In(it) : _own;
        _hands = StartRoutine(Hand());

        IEnumerable<Wait> Hand()
        {
            yield return Wait.Seconds(PairGames.Giving.Coming + Handing);
            _own = it.IsMine ? "" : In(it);
            AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
        }
    }

    internal void End(Accord it)
    {
        _hands?.Stop();
        if (it.IsMine)
        {
            _own = "";
        }
        else if (_own.Length > 0)
        {
            Engagements.Begin(Kind with { Ends = () => _own = "" });
        }
    }

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    void IShown.Note(Span<byte> into) => into[0] = _shown;

    void IShown.Show(ReadOnlySpan<byte> told) => Show(told[0]);

    protected override void OnFrame(float seconds)
    {
        if (IsOwn)
        {
            var asks = Object.Get<Invitations>()?.Question;
            string offered = asks is { IsMine: true } ? In(asks) : "";
            HoldOutTo(offered.Length > 0 ? asks!.Other : null);
            string gift = offered.Length > 0 ? offered : _own;
            Show(All.NumberOf(g => g.Key == gift));
        }
    }

    private void HoldOutTo(Avatar? other)
    {
        if (other is not null == _holdsOut)
        {
            return;
        }

        _holdsOut = other is not null;
        Object.Get<Animator>()?.Play(_holdsOut ? "hold-out" : PersonController.Free, PersonController.Arms, blend: 0.3f);
        if (other is { IsDestroyed: false })
        {
            Object.Get<ThirdPersonCharacter>()?.TurnTo(other.Transform.Position);
        }
    }

    /// <param name="number">Number of the gift, from 1; 0 for none.</param>
    private void Show(byte number)
    {
        if (number != _shown)
        {
            _shown = number;
            Object.GetOrAdd<Equipment>().Put(Equipment.Gift, All.At(number) is { } gift ? ResourceContainer.Instance.Make("AIGifts", gift.Key) : null);
        }
    }
}
