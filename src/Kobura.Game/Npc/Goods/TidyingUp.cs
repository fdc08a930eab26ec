/*
 * Lets the player gather several pieces of litter and carry them to a bin. The first PickUp begins
 * an engagement, and later ones only start a new Lift within it. _heldKinds remembers all pieces
 * while the hand shows just the latest. ThrowInto empties the hand at the bin; ending the
 * engagement in another way makes Drop put the pieces back on the ground.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Npc;

[PartOf(Home.OwnAvatar)]
public sealed class TidyingUp : AvatarPart, IInHands
{
    private static readonly Engagement Kind = new("holds litter", Bars.Hand, Bars.Hand);

    private static readonly (string, string)[] HeldKeys = [("MenuDROP", "Drop it")];

    private const int MostPieces = 5;

    /// <summary>
    /// Indexes into Litter.Kinds, in the order of picking up.
    /// </summary>
    private readonly List<int> _heldKinds = [];
    private SceneObject? _visiblePiece;
    private Routine? _doing;

    public static TidyingUp? Own => Avatar.Own(GameState.World)?.Object.Get<TidyingUp>();

    public bool HasLitter => _visiblePiece is not null;

    /// <summary>
    /// PickUp does not test this itself; the prompt of the litter does.
    /// </summary>
    public bool IsFull => _heldKinds.Count >= MostPieces;

    int IInHands.Rank => HasLitter ? 15 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => HeldKeys;

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    public void PickUp(Litter litter)
    {
        if (HasLitter)
        {
            _doing?.Stop();
            _doing = StartRoutine(Lift(litter));
        }
        else
        {
            Engagements.Begin(Kind with { Begins = () => _doing = StartRoutine(Lift(litter)), Ends = Drop });
        }
    }

    public void ThrowInto(SceneObject bin)
    {
        if (HasLitter)
        {
            _doing?.Stop();
            _doing = StartRoutine(Throw(bin));
        }
    }

    private IEnumerable<Wait> Lift(Litter litter)
    {
        // Read before the wait, so that nothing after it needs the litter to exist.
        int kind = litter.Kind;
        yield return Wait.Run(Handling.Clear(Object, litter));
        // Has to be read before Hold sets the new piece, because HasLitter looks at _visiblePiece.
        bool isFirst = !HasLitter;
        _visiblePiece?.Destroy();
        _visiblePiece = Handling.Hold(Object, Litter.Kinds[kind]);
        _heldKinds.Add(kind);
        Tell(isFirst && TrashCan.NearestTo(Object) is { } bin ? $"Nearest bin: {TranslationManager.Instance.Translate(WayInWords.To(bin.Transform.Position, Object))}" : "");
    }

    private IEnumerable<Wait> Throw(SceneObject bin)
    {
        yield return Wait.Run(Handling.ThrowAway(Object, bin));
        // Comes before the end of the engagement, so that Drop finds no litter and leaves the
        // thrown pieces in the bin.
        EmptyHand();
        AudioManagerArchive.Instance.PlayAt("Approved_1", bin.Transform.Position);
        Engagements.End(Kind);
    }

    private void EmptyHand()
    {
        _visiblePiece?.Destroy();
        _visiblePiece = null;
        _heldKinds.Clear();
    }

    private void Drop()
    {
        // Stops a Lift that is still under way, so its piece is not added after the hand has been
        // emptied.
        _doing?.Stop();
        if (HasLitter)
        {
            // A copy, because EmptyHand clears the list.
            int[] all = [.. _heldKinds];
            EmptyHand();
            for (int i = 0; i < all.Length; i++)
            {
                // Lays the pieces in a row to the right: five of them lie 0.35, 0.5, 0.65, 0.8 and
                // 0.95 metres away.
                World.Do(new DropLitter(Litter.NewId(World), all[i], Surroundings.OnGround(Object, Transform.Position + (Transform.Right * (0.35f + (0.15f * i)))), ""));
            }
        }
    }
}
