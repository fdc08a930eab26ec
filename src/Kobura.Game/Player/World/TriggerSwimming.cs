/*
 * Lets the player's own avatar swim in a box of water. The trigger events keep the avatar in
 * _visitor, and each physics step compares the depth of its feet with the limits below to begin
 * swimming, end it or keep the body afloat. Beginning and ending go through Engagements, whose
 * callbacks switch the ThirdPersonCharacter. Climb lifts a swimmer onto a bank, and leaving or
 * disabling the water ends swimming too.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Player;

/// <summary>Deep water. The object's position is on the surface.</summary>
public sealed class TriggerSwimming : Component
{
    /// <summary>
    /// Holds no callbacks, since those belong to one person; OnPhysicsStep adds them to a copy when
    /// swimming begins.
    /// </summary>
    public static readonly Engagement Kind = new("swims", Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Talking)
    {
        Yields = static () => false, Refusal = "Not in the water",
    };

    // From the surface down to the feet.
    private const float SwimStartMetres = 0.85f;
    /// <summary>
    /// This is less than SwimEndMetres, so a swimmer at rest passes that depth test; CanStand then
    /// keeps them swimming over deep water.
    /// </summary>
    private const float FloatMetres = 0.58f;
    /// <summary>
    /// Lower than the start, so that small waves of movement don't switch back and forth: at 0.8 m
    /// a walker goes on walking and a swimmer swimming.
    /// </summary>
    private const float SwimEndMetres = 0.75f;

    private const float MostBankHeightMetres = 1.5f;

    private const float DiveMetresPerSecond = 1.2f;

    private const float ClimbDelaySeconds = 0.25f;

    private SceneObject? _visitor;
    private float _pushSeconds;

    public static void AddTo(Scene scene, Vector3 min, Vector3 max)
    {
        var middle = (min + max) / 2f;
        // The object sits on the surface, so the box's centre lies below it. For heights from -4
        // to 0 the centre is at -2, and the NavArea reaches from -4 up to -0.75.
        var water = scene.Add("Water", middle with { Y = max.Y });
        water.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTrigger) = (new Vector3(0f, middle.Y - max.Y, 0f), max - min, true));
        water.Add<NavArea>(a => (a.Center, a.Size) = (new Vector3(0f, middle.Y - max.Y - (SwimEndMetres / 2f), 0f), max - min - (Vector3.UnitY * SwimEndMetres)));
        water.Add<TriggerSwimming>();
    }

    /// <summary>Metres from the water's surface down to a place; 0 without water.</summary>
    public static float DepthAt(World world, Vector3 place)
    {
        foreach (var water in world.Live<TriggerSwimming>())
        {
            var box = water.Object.Get<BoxCollider>()!;
            // A part is negative or zero when the place is within half the size on that axis. The
            // test uses world axes, so it fits boxes that aren't turned.
            var off = Vector3.Abs(place - water.Transform.Position - box.Center) - (box.Size / 2f);
            if (off is { X: <= 0f, Y: <= 0f, Z: <= 0f })
            {
                return water.Transform.Position.Y - place.Y;
            }
        }

        return 0f;
    }

    protected override void OnTriggerEnter(Collider other) => _visitor = Avatar.IsMine(other.Object) ? other.Object : _visitor;

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Object == _visitor)
        {
            GetOut();
        }
    }

    protected override void OnDisable() => GetOut();

    protected override void OnPhysicsStep(float seconds)
    {
        if (_visitor is not { IsDestroyed: false } || _visitor.Get<CharacterBody>() is not { Enabled: true } body || _visitor.Get<ThirdPersonCharacter>() is not { } person)
        {
            return;
        }

        float depth = Transform.Position.Y - _visitor.Transform.Position.Y;
        if (!person.m_Swimming)
        {
            // An upward ExtraVelocity is the push from Climb; without this test swimming would
            // begin again on the way up. Begin comes last because it takes effect.
            if (depth > SwimStartMetres && body.ExtraVelocity.Y <= 0f && !person.m_Flying && (!person.m_Crawling || person.canStandUp())
                && Engagements.Of(_visitor).Begin(Kind with { Begins = person.startSwimming, Ends = person.stopSwimming }))
            {
                AudioManagerArchive.Instance.PlayAt("intoWater", _visitor.Transform.Position, 0.7f);
            }
        }
        else if (depth < SwimEndMetres && CanStand(_visitor.Transform.Position))
        {
            Engagements.Of(_visitor).End(Kind);
        }
        else
        {
            float wanted = FloatMetres + (World.Input.IsDown("Crawl") ? 3f : 0f);
            // The speed follows the error, 4 m/s for each metre: at a depth of 0.68 with 0.58
            // wanted, the body rises at 0.4 m/s. It is limited to 1.2 down and 1.8 up.
            body.ExtraVelocity = Vector3.UnitY * Math.Clamp((depth - wanted) * 4f, -DiveMetresPerSecond, DiveMetresPerSecond * 1.5f);
            Climb(body, seconds);
        }
    }

    /// <summary>
    /// The ray starts 0.3 m above the feet and ends 0.15 m below them.
    /// </summary>
    private bool CanStand(Vector3 feet) =>
        World.Get<PhysicsWorld>().Raycast(feet + (Vector3.UnitY * 0.3f), -Vector3.UnitY, out var ground, 0.45f) && Transform.Position.Y - ground.Point.Y < SwimEndMetres;

    private void Climb(CharacterBody body, float seconds)
    {
        var walk = body.WalkVelocity with { Y = 0f };
        // The player wants to walk but hardly moves, so something is in the way.
        bool isHeld = walk.Length() > 0.5f && (body.Velocity with { Y = 0f }).Length() < 0.3f;
        _pushSeconds = isHeld ? _pushSeconds + seconds : 0f;
        if (_pushSeconds < ClimbDelaySeconds)
        {
            return;
        }

        _pushSeconds = 0f;
        var feet = body.Transform.Position;
        // Looks down from 1.5 m above the surface, 0.7 m ahead, and finds ground as low as 0.75 m
        // under it.
        var above = feet + (Vector3.Normalize(walk) * 0.7f) with { Y = Transform.Position.Y - feet.Y + MostBankHeightMetres };
        if (World.Get<PhysicsWorld>().Raycast(above, -Vector3.UnitY, out var bank, MostBankHeightMetres + SwimEndMetres) && bank.Normal.Y > 0.7f)
        {
            // Swimming ends first, as the floating step would overwrite the push.
            Engagements.Of(_visitor!).End(Kind);
            // The speed that just reaches a height, v² = 2gh, with 0.25 m to spare: a bank 1 m
            // above the feet at 9.81 m/s² needs about 4.95 m/s.
            body.ExtraVelocity = Vector3.UnitY * MathF.Sqrt(-2f * World.Get<PhysicsWorld>().Gravity.Y * (bank.Point.Y - feet.Y + 0.25f));
        }
    }

    private void GetOut()
    {
        _visitor?.Get<Engagements>()?.End(Kind);
        _visitor = null;
    }
}
