/*
 * Flies a camera through the world by the player's input. Fly begins an engagement whose callbacks
 * create and destroy the camera object, OnWake puts its view above the other cameras, and
 * OnLateFrame turns and moves it. Without a FlightArea the flight starts at the main camera, stays
 * around the player's avatar and ends by key. With one, start and limits come from the area and
 * the keys don't end the flight.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

public sealed class FreeCamera : Component
{
    private const float MetresPerSecond = 4f;

    private const float RunMetresPerSecond = 11f;

    private const float LeastMetresFromWalls = 0.3f;

    private const float MostMetresFromAvatar = 120f;

    private const float DegreesPerPixel = 0.22f;

    private const float TurnDegreesPerSecond = 90f;

    // People aren't seen from below.
    private const float LeastHeightMetres = 1.4f;

    private const float HipHeightMetres = 0.85f;

    private const float NearbyPeopleMetres = 4f;

    /// <summary>
    /// Casts with this mask pass through the two layers named here, so what is in them neither
    /// stops nor lifts the camera.
    /// </summary>
    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private static readonly Engagement Kind = new("flies a camera", Bars.None, Bars.Choices) { EndButton = "CANCEL", Refusal = "" };

    private static readonly (string, string)[] Keys = [("Jump", "Up"), ("Crawl", "Down"), ("MenuCANCEL", "Own view")];

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => Engagements.Of(avatar).Does(Kind) ? Keys : null);

    /// <summary>
    /// X is the tilt, where positive looks down, and Y the heading. They are kept as numbers so
    /// that the tilt can be clamped and no roll creeps in.
    /// </summary>
    private Vector2 _turnDegrees;

    /// <summary>Where the flight starts and the area that it stays in; null for a flight around the player's avatar.</summary>
    public (Transform From, Vector3 Middle, float Farthest)? FlightArea { get; set; }

    public static void Fly(World world)
    {
        // Both callbacks share this variable: Begins fills it and Ends destroys what it holds.
        SceneObject? camera = null;
        Engagements.Own?.Begin(Kind with
        {
            Begins = () => (camera = world.Create("FreeCamera")).Add<FreeCamera>(),
            Ends = () => camera?.Destroy(),
        });
    }

    protected override void OnWake()
    {
        var own = FlightArea?.From ?? UIOptions.Instance.mainCamera1!.Transform;
        // The new camera must have the highest order among those without a target. If the highest
        // is 3 it gets 4; if there are none, the default 0 gives 1.
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty().Max();
        Object.Add<Camera>(c => (c.Order, c.FieldOfView) = (order + 1, 60f));
        _turnDegrees = new Vector2(own.WorldAngles.X, own.WorldAngles.Y);
        Transform.SetPositionAndRotation(own.Position, Angles.ToRotation(_turnDegrees.X, _turnDegrees.Y, 0f));
    }

    protected override void OnLateFrame(float seconds)
    {
        var (input, real) = (World.Input, World.Time.RealDelta);
        if (FlightArea is null && (input.WasPressed("MenuCANCEL") || input.WasPressed("SchoolLife")))
        {
            Engagements.Own?.End(Kind);
            return;
        }

        // The axes give a rate and are multiplied by time, while a drag is already a distance: 100
        // pixels turn by 22 degrees at any frame rate.
        var by = new Vector2(-input.Axis("Look.Y"), input.Axis("Look.X")) * TurnDegreesPerSecond * real;
        var drag = input.Dragged("TurnView");
        by += new Vector2(drag.Y, drag.X) * DegreesPerPixel;
        // The view may tilt up by 30 degrees, but only to level while the camera is low beside
        // somebody.
        _turnDegrees = new Vector2(Math.Clamp(_turnDegrees.X + by.X, IsBelowSomebody() ? 0f : -30f, 80f), _turnDegrees.Y + by.Y);
        var turn = Angles.ToRotation(_turnDegrees.X, _turnDegrees.Y, 0f);
        // The wish is in the camera's own axes and is turned with the view, so flying forward
        // while looking down also descends. Jump and Crawl together cancel out.
        var wish = new Vector3(input.Axis("Horizontal"), (input.IsDown("Jump") ? 1f : 0f) - (input.IsDown("Crawl") ? 1f : 0f), input.Axis("Vertical"));
        if (wish != Vector3.Zero)
        {
            Move(Vector3.Transform(wish, turn) * (input.IsDown("Run") ? RunMetresPerSecond : MetresPerSecond) * real);
        }

        Transform.Rotation = turn;
    }

    private void Move(Vector3 way)
    {
        var to = Transform.Position;
        // X, Z and Y are tried one after the other, each from where the last one led. A wall that
        // blocks one axis leaves the others, so the camera slides along it.
        foreach (var part in (ReadOnlySpan<Vector3>)[way with { Y = 0f, Z = 0f }, way with { X = 0f, Y = 0f }, way with { X = 0f, Z = 0f }])
        {
            to += IsFree(to, part) ? part : Vector3.Zero;
        }

        // Ground closer than 1.4 m below pushes the camera up: over ground at 2.0 m, a height of
        // 2.9 m becomes 3.4 m.
        if (World.Get<PhysicsWorld>().Raycast(to, -Vector3.UnitY, out var ground, LeastHeightMetres, Solid))
        {
            to.Y = ground.Point.Y + LeastHeightMetres;
        }

        var middle = FlightArea?.Middle ?? Avatar.Own(World)!.Transform.Position;
        // A step that would reach the limit is dropped as a whole, so the camera stays where it
        // was but can still turn.
        Transform.Position = Vector3.Distance(to, middle) < (FlightArea?.Farthest ?? MostMetresFromAvatar) ? to : Transform.Position;
    }

    /// <summary>Walls that the camera already touches don't count.</summary>
    private bool IsFree(Vector3 from, Vector3 way)
    {
        // An axis without movement isn't free, which also avoids dividing by zero. The sphere's
        // radius of 0.15 m and the 0.15 m of extra way together keep 0.3 m from walls.
        float length = way.Length();
        return length > 0f && (!World.Get<PhysicsWorld>().SphereCast(from, LeastMetresFromWalls / 2f, way / length, out var hit, length + (LeastMetresFromWalls / 2f), Solid) || hit.Distance <= 0f);
    }

    /// <summary>
    /// True when the camera is less than 0.85 m above a visible person's position: at 0.8 m it is,
    /// at 0.9 m it isn't.
    /// </summary>
    private bool IsBelowSomebody() => FollowCamera.VisiblePeopleNear(World, Transform.Position, NearbyPeopleMetres).Any(p => p.Position.Y - Transform.Position.Y > -HipHeightMetres);
}
