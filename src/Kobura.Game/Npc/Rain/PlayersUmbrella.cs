using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>
/// The umbrella of a player: it opens over who stands in the rain with free hands, until they put it away or the rain is over. The arms
/// hold it, and by that everybody in the room sees it.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class PlayersUmbrella : AvatarPart, IInHands
{
    // Seconds in the rain before it opens, and in the dry before it closes: nobody does that below each tree.
    private const float Slow = 1.5f;

    private static readonly (string, string)[] Keys = [("MenuDROP", "Close the umbrella")];

    private float _since;
    private bool _isUnwanted;

    int IInHands.Rank => IsOwn && IsOpen ? 5 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Keys;

    private bool IsOpen => Object.Get<HeldUmbrella>() is not null;

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => _isUnwanted = true;

    protected override void OnFrame(float seconds)
    {
        if (Object.Get<Animator>() is not { } animator)
        {
            return;
        }

        bool holds = IsOwn ? Wants(animator, seconds) : animator.StateName(PersonController.Arms) == HeldUmbrella.Hold;
        if (holds && !IsOpen)
        {
            Object.Add<HeldUmbrella>();
        }
        else if (!holds)
        {
            Object.Get<HeldUmbrella>()?.Destroy();
        }
    }

    private bool Wants(Animator animator, float seconds)
    {
        _isUnwanted &= Weather.Instance.Rains;
        if (_isUnwanted || !IsFree(animator))
        {
            _since = 0f;
            return false;
        }

        _since = Weather.Instance.RainsOn(Transform.Position) == IsOpen ? 0f : _since + seconds;
        return _since > Slow ? !IsOpen : IsOpen;
    }

    /// <summary>Whoever stands, walks or sits has a hand for it, unless something else needs one.</summary>
    private bool IsFree(Animator animator) =>
        animator.StateName(PersonController.Arms) is PersonController.Free or HeldUmbrella.Hold or ""
        && animator.StateName() is PersonController.Moving or PersonController.Sitting
        && Engagements.Can(Bars.OtherHand)
        && Object.Get<Equipment>() is var held && held?.IsAtHand("LeftHand") != true && held?.IsAtHand("RightHand") != true;
}
