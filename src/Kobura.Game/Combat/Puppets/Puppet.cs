/*
 * Runs a straw puppet that one game controls and the others only show. The controlling game draws
 * the life points, steers in OnFrame, lowers life in Weaken and packs everything into
 * NetView.Extra in OnLateFrame. The others unpack it in ShowReceivedState; for them BeHit makes
 * just sounds, texts and offers. A puppet without a NetView is controlled here. Control can change
 * during play, and OnFrame then switches physics and walking over.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>A straw puppet that follows the player who has hit it, until it falls to pieces.</summary>
public sealed partial class Puppet : Component
{
    private const float ShooterDistanceMetres = 2f, SwordDistanceMetres = 1.6f, SidewaysMetres = 0.6f;

    private const float WalkMetresPerSecond = 1.1f, CrawlMetresPerSecond = 0.25f;

    private const float UpdateSeconds = 0.3f;

    private const float FarewellSeconds = 1f;

    private const int LifeBarSquares = 8;

    private const int LeastExtraDamage = 5;

    private const float PartTextDelaySeconds = 0.35f;

    private static readonly Color LowLifeColor = Color.FromHex("#FF9A85"), FullLifeColor = Color.FromHex("#8FE86A"), RimColor = Color.FromHex("#2B2233");

    private readonly byte[] _sentState = new byte[StateBytes];
    private MovementCode _body = null!;
    private Animator _animator = null!;
    private NetView? _view;
    private Life _life = null!;
    private TextLabel _label = null!, _bar = null!;
    private ReadOnlyMemory<byte> _shownState;
    private readonly int[] _partLife = new int[PuppetPart.All.Count];
    /// <summary>
    /// Set by BeHit before any piece falls, so that SayOff can name the bonus even where the loss
    /// comes with a received state.
    /// </summary>
    private int _extraDamage;
    private SceneObject? _target;
    private float _secondsToUpdate;
    private bool _hasShownState;

    /// <summary>
    /// Ends the reading of states after the fall, so that the paint box is left only once.
    /// </summary>
    private bool _hasFallen;

    /// <summary>
    /// The movement code comes first, then one byte for each part, then 8 bytes: 4 for the missing
    /// pieces, 2 for Left and 2 for Most. OnLateFrame and ShowReceivedState must keep to the same
    /// order.
    /// </summary>
    public static int StateBytes => MovementCode.Length + PuppetPart.All.Count + 8;

    public bool IsControlledHere => _view is null or { IsMovedHere: true };

    public int Left { get; private set; }

    public int Most { get; private set; }

    /// <summary>In the order of <see cref="PuppetPart.All"/>; less than 0 for a missing part.</summary>
    public IEnumerable<int> PartLife => PuppetPart.All.Select((p, i) => IsThere(p) ? _partLife[i] : -1);

    public bool IsEnding => EndedBy is not null;

    internal SceneObject? EndedBy { get; private set; }

    public void GoAfter(SceneObject whom)
    {
        _target = whom;
        whom.Get<IPuppetOpponent>()?.ExplainFollowing();
    }

    internal void BeginEnd(string movement, float seconds, SceneObject by)
    {
        // Makes IsEnding true, which keeps out further hits and new destinations while the
        // movement plays.
        EndedBy = by;
        _target = null;
        Object.Get<NavAgent>()?.Destination = null;
        _animator.Play(movement, blend: 0.12f);
        StartRoutine(Finish());

        IEnumerable<Wait> Finish()
        {
            double end = World.Time.Now + seconds;
            yield return Wait.Until(() => World.Time.Now >= end || by.IsDestroyed);
            // If the avatar vanishes, the puppet lives on and can be hit again. A game without
            // control leaves the end to the received state.
            if (by.IsDestroyed || !IsControlledHere)
            {
                EndedBy = null;
                yield break;
            }

            Left = 0;
            FallToPieces(null);
        }
    }

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        _animator = Object.Get<Animator>()!;
        _body = new(_animator);
        _life = Object.GetOrAdd<Life>();
        _life.Guards.Add(static _ => default);
        // The puppet counts its life in Left and _partLife. Of the Life component it uses only the
        // guards and this event.
        _life.Met += BeHit;
        _label = Object.AddChild("Life", new Vector3(0f, 1.75f, 0f)).Add<TextLabel>(static l => l.LetterMetres = 0.17f);
        _bar = Object.AddChild("LifeBar", new Vector3(0f, 1.6f, 0f)).Add<TextLabel>(static l => l.LetterMetres = 0.07f);
        if (IsControlledHere)
        {
            DrawLife();
            // Only the controlling game chooses the protection; the others see from the missing
            // bits what isn't worn.
            Wear(PuppetPart.ProtectionsOf(PuppetDice.Instance.NextProtectionSet()));
        }
    }

    /// <summary>
    /// Starts at a random moment of the animation, so that several puppets don't move in step.
    /// </summary>
    protected override void OnStart() => _animator.Advance(World.Random.NextSingle() * 5f);

    protected override void OnFrame(float seconds)
    {
        bool isLed = !IsControlledHere;
        // Acts only when control has changed. A puppet led by another game must not be moved by
        // this game's physics or path finding as well.
        if (_animator.IsLed != isLed)
        {
            _animator.IsLed = isLed;
            Object.Get<CharacterBody>()!.IsKinematic = isLed;
            Object.Get<NavAgent>()!.Enabled = !isLed;
        }

        if (isLed)
        {
            ShowReceivedState();
            return;
        }

        if (Most == 0)
        {
            // The player whose game made the puppet left the room before that game sent the life points.
            DrawLife();
        }

        _secondsToUpdate -= seconds;
        if (_secondsToUpdate > 0f || IsEnding || Object.Get<NavAgent>() is not { } legs)
        {
            return;
        }

        _secondsToUpdate = UpdateSeconds;
        legs.Speed = IsCrawling ? CrawlMetresPerSecond : WalkMetresPerSecond;
        // Without a living target the destination is cleared, so the puppet doesn't walk on to an
        // old place.
        legs.Destination = _target is { IsDestroyed: false } target ? PlaceBefore(target.Transform) : null;
    }

    /// <summary>A place where the player sees the puppet; null if it already stands in such a place.</summary>
    private Vector3? PlaceBefore(Transform whom)
    {
        var way = Transform.Position - whom.Position;
        float near = whom.Object.Get<Trigger>() is { IsRaised: true } ? ShooterDistanceMetres : SwordDistanceMetres;
        var view = whom.Object.Get<Avatar>() is { IsOwn: true } ? World.First<FollowCamera>() : null;
        // Seen through the eyes there is no sideways shift. Otherwise the puppet goes to the side
        // where the camera is, and to the right if there is no camera to ask.
        var side = whom.Right * (view is { View: CameraView.Eyes } ? 0f : view is { Side: < 0 } ? -SidewaysMetres : SidewaysMetres);
        // The puppet may stay if it is near, in front and at least a third of the shift, 0.2
        // metres, to the side. The goal lies well within the limit: for a shooter 1.5 metres ahead
        // and 0.6 aside, about 1.62 of the 2 allowed, so small steps by the player don't set it
        // walking again.
        return way.Length() < near && Vector3.Dot(way, whom.Forward) > 0f && Vector3.Dot(way, side) >= side.LengthSquared() / 3f
            ? null : Surroundings.OnGround(Object, whom.Position + (whom.Forward * (near * 0.75f)) + side);
    }

    protected override void OnLateFrame(float seconds)
    {
        _label.Text = Left > 0 ? Left.ToString(CultureInfo.InvariantCulture) : "";
        float part = Most > 0 ? Math.Clamp(Left / (float)Most, 0f, 1f) : 0f;
        // Red rises from 0.4 at full life to 1 at a tenth, while green falls with the share. The
        // floor of 0.07 prevents a division by zero.
        _label.Color = Color.FromParts(Math.Clamp((17f / MathF.Max(part, 0.07f) + 85f) / 255f, 0f, 1f), part, 0.25f);

        _label.Outline = part > 0.75f ? RimColor : Color.White;
        // Rounded up, so that the last bit of life still shows a square: 1 of 100 gives one, 50 of
        // 100 gives four.
        int full = (int)MathF.Ceiling(part * LifeBarSquares);
        (_bar.Text, _bar.Color) = (full > 0 ? new string('■', full) + new string('□', LifeBarSquares - full) : "", Color.Lerp(LowLifeColor, FullLifeColor, part));
        if (_view is { IsMovedHere: true } view)
        {
            _body.Note(_sentState);
            for (int i = 0; i < _partLife.Length; i++)
            {
                // A byte ends at 255, so the other games see a higher value as 255.
                _sentState[MovementCode.Length + i] = (byte)Math.Min(_partLife[i], byte.MaxValue);
            }

            var state = _sentState.AsSpan(MovementCode.Length + _partLife.Length);
            BinaryPrimitives.WriteUInt32LittleEndian(state, _missingPieceBits);
            // Signed, because the last blow can take Left below 0; receivers test for 0 or less.
            BinaryPrimitives.WriteInt16LittleEndian(state[4..], (short)Left);
            BinaryPrimitives.WriteInt16LittleEndian(state[6..], (short)Most);
            if (!view.Extra.Span.SequenceEqual(_sentState))
            {
                // A copy, because _sentState is overwritten in the next frame and must not change
                // the state already handed over.
                view.Extra = _sentState.ToArray();
            }
        }
    }

    private void DrawLife()
    {
        (int[] parts, Most) = PuppetDice.Instance.Draw();
        // Copied into the puppet's own array, because Weaken lowers the numbers in place.
        parts.CopyTo(_partLife, 0);
        Left = Most;
    }

    private void ShowReceivedState()
    {
        // A state of another length, such as an empty one, can't be split into its fields.
        if (_view!.Extra.Length != _sentState.Length || _hasFallen)
        {
            return;
        }

        // Comes before the comparison, so that the movement is shown in each frame, even when no
        // new state has arrived.
        _body.Show(_view.Extra.Span);
        // Compares the memory's place and length, not its bytes, so a state that was already read
        // is passed over cheaply.
        if (_view.Extra.Equals(_shownState))
        {
            return;
        }

        _shownState = _view.Extra;
        for (int i = 0; i < _partLife.Length; i++)
        {
            _partLife[i] = _shownState.Span[MovementCode.Length + i];
        }

        var state = _shownState.Span[(MovementCode.Length + _partLife.Length)..];
        uint gone = BinaryPrimitives.ReadUInt32LittleEndian(state);
        int before = Left;
        (Left, Most) = (BinaryPrimitives.ReadInt16LittleEndian(state[4..]), BinaryPrimitives.ReadInt16LittleEndian(state[6..]));
        // True only for the step from above 0 to 0 or less. A player who joins after the end
        // starts with 0 and gets no box.
        _hasFallen = before > 0 && Left <= 0;
        if (_hasFallen)
        {
            PaintBox.Leave(World, Transform);
        }

        // Must be collected before the loop below, because Drop sets the bits by which Has tells
        // new losses from old ones.
        string[] lost = [.. PuppetShape.Pieces.Where((p, i) => (gone & (1u << i)) != 0 && Has(p.Name)).Select(static p => p.Name)];
        if (_hasShownState && lost.Length > 0)
        {
            SayLost(lost);
        }

        for (int i = 0; i < PuppetShape.Pieces.Length; i++)
        {
            if ((gone & (1u << i)) != 0)
            {
                // Players who join late don't see the piece fly off.
                Drop(i, Vector3.Zero, isSeen: _hasShownState);
            }
        }

        _hasShownState = true;
    }

    private void BeHit(Hit hit)
    {
        if (IsEnding || Left <= 0)
        {
            return;
        }

        // Build names each box after its part's key, so the name of the object that was hit leads
        // to the part.
        var part = hit.Part is { } met ? PuppetPart.All.FirstOrDefault(p => p.Key == met.Object.Name) : null;
        var at = (hit.Part ?? (Component)this).Transform;
        if (part?.IsProtection == true)
        {
            AudioManagerArchive.Instance.PlayAt(part.Key is "StrongShield" or "HelmetSoldier" ? "ShieldHit2" : "ShieldHit1", at.Position);
        }
        else
        {
            AudioManagerArchive.Instance.playRandomPaintSoundAt(at.Position);
            World.Spawn("Splatter Items/CONFETTI_SMALL", at.Position);
        }

        // The hit's strength replaces a random number, so that all games get the same result.
        int damage = 1 + (int)(hit.Strength & 1);
        // The lowest bit has set the damage to 1 or 2; the rest gives a bonus of 5 to 9. A
        // strength of 13 means 2 damage and, from 6 % 5 = 1, a bonus of 6.
        _extraDamage = LeastExtraDamage + (int)(hit.Strength / 2 % 5);
        if (part?.IsProtection == true)
        {
            Say(part.Bone == "Head" ? $"+{damage} on the helmet only" : $"+{damage} on the shield only", at, MotionTextManager.DoColor.LightGrey, 30);
        }
        else
        {
            Say($"+{damage}", at, MotionTextManager.DoColor.Yellow);
        }

        if (IsControlledHere)
        {
            // A hit by nobody leaves the present target in place.
            _target = hit.By ?? _target;
            Object.Get<CharacterBody>()?.ExtraVelocity += hit.Push;
            Weaken(part, damage, hit.Cuts, hit.By?.Transform.Forward ?? Vector3.UnitZ);
        }

        // Only the game of the player who struck asks, so one hit doesn't bring an offer in every
        // game.
        if (hit.By?.Get<Avatar>() is { IsOwn: true })
        {
            hit.By.Get<IPuppetOpponent>()?.OfferByChance(this);
        }
    }

    private void Weaken(PuppetPart? part, int damage, bool cuts, Vector3 way)
    {
        int extra = 0;
        if (part is not null && IsThere(part))
        {
            int number = PuppetPart.All.Index().First(p => p.Item == part).Index;
            _partLife[number] = Math.Max(0, _partLife[number] - damage);
            bool isUsedUp = _partLife[number] == 0;
            // A cutting hit takes pieces off even while the part has life. If nothing is drawn,
            // the part isn't marked and a later hit can try again.
            if ((isUsedUp || cuts) && !_lostParts.Contains(part.Key) && DrawLostPieces(part.Key, isUsedUp) is { Length: > 0 } pieces)
            {
                _lostParts.Add(part.Key);
                extra = _extraDamage;
                SayOff(part);
                foreach (string piece in pieces)
                {
                    Drop(Array.IndexOf(Names, piece), way, isSeen: true);
                }
            }
        }

        // Protection loses its own life but spares the puppet's, including the bonus for coming
        // off.
        if (part?.IsProtection == true)
        {
            return;
        }

        // With 20 left, 2 damage and a bonus of 6 for a part that comes off, 12 remain. A hit on
        // no part costs only the damage.
        Left -= damage + extra;
        if (Left <= 0)
        {
            SayBeaten();
            FallToPieces(way);
        }
    }

    /// <summary>Names only one part, such as a whole arm instead of each of its pieces.</summary>
    private void SayLost(string[] pieces)
    {
        if (Left <= 0)
        {
            SayBeaten();
        }
        else if (PuppetPart.All.Where(p => pieces.Any(piece => piece.TrimEnd('1', '2', '3', '4') == p.Key))
            .MaxBy(static p => p.Key.EndsWith("Up", StringComparison.Ordinal)) is { } part)
        {
            // True sorts above false, so when a whole arm is lost the text names LeftArmUp rather
            // than LeftArmDown. Trimming the digit lets Torso3 match the part Torso.
            SayOff(part);
        }
    }

    private void SayOff(PuppetPart part)
    {
        // Kept in a local, because another hit may change the field during the wait below.
        int extra = _extraDamage;
        // Callers come here before Drop switches off the part's box, whose place is used for sound
        // and text.
        var at = Object.AllBelow<BoxCollider>().FirstOrDefault(c => c.Object.Name == part.Key)?.Transform ?? Transform;
        AudioManagerArchive.Instance.PlayAt("confetti_pop_01", at.Position);
        World.Spawn("Splatter Items/CONFETTI", at.Position);
        StartRoutine(Tell());

        IEnumerable<Wait> Tell()
        {
            // The wait sets this text apart from the damage number that BeHit shows for the same
            // hit.
            yield return Wait.Seconds(PartTextDelaySeconds);
            Say(part.IsProtection ? $"Knocked off: \"{part.Title}\" (+{extra})" : $"Came off: \"{part.Title}\" (+{extra})", at, MotionTextManager.DoColor.Orange, 55);
        }
    }

    private void SayBeaten() => Say("Puppet in pieces!", Transform, MotionTextManager.DoColor.Red, 65);

    private static void Say(string text, Transform at, MotionTextManager.DoColor color, int size = 40) =>
        MotionTextManager.Instance.instentiateTextWithMotion3d(text, at, size, color, doRandom: true);
}
