/*
 * Decides whether an avatar takes part in the match and what a hit then costs it. For the own
 * avatar, OnFrame checks place, size and disguise and calls SetIsIn, which lends or takes back the
 * blaster; Show does the same from the two bytes that Note wrote. The guard added in OnStart
 * reduces tickling hits to one point between participants and to nothing otherwise. When the own
 * life runs out in the arena, BeOut is sent, and its handler counts the win for the other player.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>Lets an avatar take part in the paint arena. Outside the arena, toys take no life from players.</summary>
[PartOf(Home.Avatar)]
public sealed class ArenaPlayer : AvatarPart, IShown
{
    private const int LeastSizePercent = 85;

    private const float ReturnGapMetres = 6f;
    private const int MostReturnTries = 20;

    /// <summary>
    /// Until SecondsSinceHit exceeds this, the guard voids tickling hits on avatars, so a burst
    /// can't take several points at once.
    /// </summary>
    private const float SafeSeconds = 1.25f;

    private const double NoticePauseSeconds = 20d;

    private const double ToyNoticePauseSeconds = 600d;

    private static readonly CarriedTool Blaster = CarriedTool.All.First(static t => t.Tag == AllStaticMemberVariable.Tag.WEAPON_RIFLE);

    /// <summary>
    /// Set only if Arm had to spawn a blaster, so Disarm never destroys one that the player already
    /// had.
    /// </summary>
    private SceneObject? _lent;
    /// <summary>
    /// Shared by the notices for real and for harmless hits, so either one holds back the other.
    /// </summary>
    private double _nextHitNotice;
    private double _nextExplanation;
    private bool _wasOut;
    private string _refusal = "";

    public bool IsIn { get; private set; }

    public int Wins { get; internal set; }

    /// <summary>Empty if the avatar can take part.</summary>
    private string RefusalReason =>
        Object.Get<Growing>() is { Size: < LeastSizePercent } ? "You are too small for the arena"
        : Object.Get<Disguise>() is { IsUnseen: true } ? "In the arena everybody has to see you"
        : "";

    public static bool AreBothIn(SceneObject? one, SceneObject other) => one?.Get<ArenaPlayer>() is { IsIn: true } && other.Get<ArenaPlayer>() is { IsIn: true };

    int IShown.Length => 2;

    /// <summary>
    /// The order of the two bytes must match Show. Wins above 255 are told as 255, since a plain
    /// cast would wrap 256 to 0.
    /// </summary>
    void IShown.Note(Span<byte> into) => (into[0], into[1]) = ((byte)(IsIn ? 1 : 0), (byte)Math.Min(Wins, byte.MaxValue));

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        Wins = told[1];
        SetIsIn(told[0] > 0);
    }

    protected override void OnStart()
    {
        var life = Object.Get<Life>()!;
        // Hits that don't tickle, and hits on objects without an Avatar, pass unchanged. Any other
        // hit gets strength 1 whatever the shot drew, so 30 becomes 1, or is replaced by an empty
        // one.
        life.Guards.Add(hit => !hit.Tickles || Object.Get<Avatar>() is null ? hit
            : AreBothIn(hit.By, Object) && !Prank.IsForbidden(hit.By) && life.SecondsSinceHit > SafeSeconds ? hit with { Strength = 1 } : default);
        life.Met += ExplainHarmlessHit;
        life.Taken += hit =>
        {
            // The guard lets a tickling hit on an avatar through only if By is in the arena too,
            // which is why By isn't checked for null below.
            if (IsOwn && hit.Tickles && !life.IsOut && World.Time.Now > _nextHitNotice)
            {
                _nextHitNotice = World.Time.Now + 3d;
                World.Interface.Notice($"\"{hit.By!.Get<Avatar>()!.Name}\" has hit you");
            }
        };
        life.RanOut += hit =>
        {
            // Only the beaten player's own client reports, so one defeat is sent once and not by
            // every onlooker.
            if (IsOwn && IsIn && hit.By?.Get<Avatar>() is { } winner)
            {
                World.Do(new BeOut(winner.PlayerNumber));
            }
        };
    }

    protected override void OnFrame(float seconds)
    {
        if (!IsOwn)
        {
            return;
        }

        bool isThere = World.First<ArenaField>()?.Contains(Transform.Position) == true;
        string refusal = isThere ? RefusalReason : "";
        // Tells the reason only when it changes. Walking off the field empties it, so coming back
        // tells it again.
        if (refusal != _refusal)
        {
            _refusal = refusal;
            Tell(refusal);
        }

        SetIsIn(isThere && refusal.Length == 0);

        bool isOut = Object.Get<Life>()!.IsOut;
        // True only in the first frame after life has come back, so the player can change tools
        // later without being handed the blaster again.
        if (_wasOut && !isOut && IsIn)
        {
            Object.Get<ToolBelt>()!.Take(Blaster);
        }

        _wasOut = isOut;
    }

    /// <summary>
    /// Draws spots until one has no live ArenaPlayer within 6 metres, this player included. After
    /// 20 draws the last spot is returned even if it is taken. The result is null if no draw gave a
    /// spot.
    /// </summary>
    internal SceneObject? FindReturnPlace()
    {
        SceneObject? spot = null;
        for (int i = 0; i < MostReturnTries && (spot is null || IsTaken(spot)); i++)
        {
            spot = AllStaticMemberVariable.FindRandomSpot();
        }

        return spot;

        bool IsTaken(SceneObject at) =>
            World.Live<ArenaPlayer>().Any(p => Vector3.Distance(p.Transform.Position, at.Transform.Position) < ReturnGapMetres);
    }

    private void ExplainHarmlessHit(Hit hit)
    {
        // This notice is for the player who was hit, the next one for the player who did it. Each
        // client shows only the one that concerns its own avatar.
        if (IsOwn && hit.Tickles && hit.By?.Get<Avatar>() is { IsOwn: false } joker && !AreBothIn(hit.By, Object) && !Prank.IsForbidden(hit.By)
            && World.Time.Now > _nextHitNotice)
        {
            _nextHitNotice = World.Time.Now + NoticePauseSeconds;
            World.Interface.Notice($"\"{joker.Name}\" has hit you for fun");
        }

        if (hit.Tickles && hit.By?.Get<Avatar>() is { IsOwn: true } && !AreBothIn(hit.By, Object) && Object.Get<Avatar>() is { IsOwn: false } other
            && World.Time.Now > _nextExplanation)
        {
            bool shoots = hit.By.Get<Aiming>() is { IsRaised: true };
            // With a raised blaster the player may expect a match, so the explanation comes again
            // after 20 seconds; with toys only after 600.
            _nextExplanation = World.Time.Now + (shoots ? NoticePauseSeconds : ToyNoticePauseSeconds);
            World.Interface.Notice(hit.By.Get<ArenaPlayer>()!.IsIn
                ? $"\"{other.Name}\" isn't in the paint arena and loses no life"
                : World.First<ArenaField>() is not null ? "That only makes others laugh. For a match go through the gate of the paint arena"
                : "That only makes others laugh. For a match go to the paint arena at the evening fair");
        }
    }

    private void SetIsIn(bool isIn)
    {
        // OnFrame calls this every frame. Without this check the notices would repeat and Arm
        // would set the wins to 0 each time.
        if (IsIn == isIn)
        {
            return;
        }

        IsIn = isIn;
        if (IsOwn)
        {
            World.Interface.Notice(!isIn ? "You have left the arena"
                : World.Room is null ? "The paint arena is for several players: in a room others can join you"
                : $"You are in the paint arena. Whoever first beats others {WinMatch.NeededWins} times wins the match");
        }
        else
        {
            Onlookers.Tell(Object.Get<Avatar>(), isIn ? "is in the paint arena" : "has left the arena", float.PositiveInfinity);
        }

        if (isIn)
        {
            Arm();
        }
        else
        {
            Disarm();
        }
    }

    /// <summary>
    /// Runs for other avatars too, so they also hold a blaster here. Only the own avatar starts
    /// again at 0 wins, as the count of the others comes from Show.
    /// </summary>
    private void Arm()
    {
        var belt = Object.Get<ToolBelt>()!;
        if (!belt.All.Contains(Blaster))
        {
            _lent = World.Spawn("loose/blaster", Transform.Position);
            belt.PickUp(_lent);
        }

        if (IsOwn)
        {
            Wins = 0;
            belt.Take(Blaster);
        }
    }

    private void Disarm()
    {
        if (_lent is { IsDestroyed: false } lent)
        {
            // Empties the hand before the blaster is destroyed, so the belt isn't left holding a
            // destroyed object.
            if (Object.Get<ToolBelt>() is { } belt && belt.ThingInHand == lent)
            {
                belt.Take(null);
            }

            lent.Destroy();
        }

        _lent = null;
    }
}
