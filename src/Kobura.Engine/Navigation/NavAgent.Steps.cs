/*
 * Carries an agent along its path, frame by frame. FindWay fills the list of corners,
 * WantedVelocity turns the next corner into a wish, and Move brings the velocity towards that wish
 * and either hands it to the CharacterBody or shifts the object over the NavMesh. CheckProgress
 * compares the wish with the motion achieved and asks for a new path through NeedsWay when the
 * agent is held up. Links are crossed by Jump, which bypasses all of this.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class NavAgent
{
    private const float CornerReachMetres = 0.15f;

    private const float MostHinderedSeconds = 1f;

    private const float HeightReachMetres = 0.6f;

    /// <summary>
    /// The corners still ahead, the next one first. The Destination setter empties the list when it
    /// is set to null.
    /// </summary>
    private readonly List<NavCorner> _corners = [];

    private float _hinderedSeconds;

    /// <summary>
    /// Counts down in WantedVelocity and may fall below zero, which means the same as zero.
    /// </summary>
    private float _stubbornSeconds;

    /// <summary>
    /// Set by a new destination, by Warp and by CheckProgress, and cleared in FindWay.
    /// </summary>
    internal bool NeedsWay { get; set; }

    internal bool IsStubborn => _stubbornSeconds > 0f;

    /// <summary>
    /// Destination must not be null here. Until the next WantedVelocity, HasArrived stays false
    /// even if the path is empty.
    /// </summary>
    internal void FindWay(Navigation navigation)
    {
        NeedsWay = false;
        _corners.Clear();
        HasArrived = false;
        PathState = navigation.FindPath(Transform.Position, Destination!.Value, _corners, Areas);
    }

    internal Vector3 WantedVelocity(float seconds)
    {
        var at = Transform.Position;
        _stubbornSeconds -= seconds;
        // Passes corners that are close enough, measured without height. The last corner stays
        // because arrival is judged by it, and a jump stays until Jump has carried the agent
        // across.
        while (_corners.Count > 1 && !_corners[0].IsJump && Flat(_corners[0].Position - at).Length() < CornerReachMetres)
        {
            _corners.RemoveAt(0);
        }

        if (_corners.Count == 0 || IsPaused)
        {
            return Vector3.Zero;
        }

        var way = Flat(_corners[0].Position - at);
        float length = way.Length();
        RemainingDistance = length;
        for (int i = 1; i < _corners.Count; i++)
        {
            RemainingDistance += Vector3.Distance(_corners[i - 1].Position, _corners[i].Position);
        }

        float rest = RemainingDistance - StoppingDistance;
        HasArrived = rest <= 0.01f || (_corners.Count == 1 && length < 0.02f);
        if (HasArrived || length < 1e-4f)
        {
            return Vector3.Zero;
        }

        // The square root is the speed from which the agent can still brake within the rest, cut
        // to 70 percent as a margin. With an acceleration of 8 and 0.1 m left that is 1.26 * 0.7 =
        // 0.89 m/s. The floor of 0.15 keeps the last centimetres from taking forever.
        float speed = MathF.Min(Speed, MathF.Max(MathF.Sqrt(2f * Acceleration * rest) * 0.7f, 0.15f));
        return way * (speed / length);
    }

    internal void Move(NavMesh mesh, Vector3 wish, bool isNear, float seconds)
    {
        var body = Object.Get<CharacterBody>();
        // A pause prevents a jump from starting but doesn't halt one under way, which would leave
        // the agent hanging in the air.
        if (IsJumping || (_corners.Count > 0 && _corners[0].IsJump && !IsPaused))
        {
            Jump(seconds);
            body?.IsKinematic = true;
            return;
        }

        var change = wish - Velocity;
        float most = Acceleration * seconds;
        // Limits the change of velocity, not its size: at 8 m/s² and 0.02 s it moves at most 0.16
        // m/s towards the wish, and lands on it exactly once it is that close.
        Velocity = change.LengthSquared() <= most * most ? wish : Velocity + (Vector3.Normalize(change) * most);
        bool isLed = body is { Enabled: true } && isNear;
        if (body is not null)
        {
            body.IsKinematic = !isNear;
            body.PassesPeople = true;
            body.WalkVelocity = isNear ? Velocity : Vector3.Zero;
        }

        // A led body reports its own velocity, which may be less than the agent asked for, and
        // this is how CheckProgress notices an obstacle.
        var made = isLed ? body!.Velocity : Velocity;
        if (!isLed && Velocity != Vector3.Zero)
        {
            made = Glide(mesh, seconds);
        }

        CheckProgress(wish, made, seconds);
        Turn(seconds);
    }

    protected internal override void OnEnable() => World.Get<Navigation>();

    protected internal override void OnDisable()
    {
        Velocity = Vector3.Zero;
        IsJumping = false;
        if (Object.Get<CharacterBody>() is { } body)
        {
            (body.WalkVelocity, body.IsKinematic) = (Vector3.Zero, false);
        }
    }

    private static Vector3 Flat(Vector3 v) => v with { Y = 0f };

    /// <summary>
    /// Moves the object and returns the velocity that came of it, which is zero if StepAtEdge finds
    /// no way on.
    /// </summary>
    private Vector3 Glide(NavMesh mesh, float seconds)
    {
        var start = Transform.Position;
        var to = start + (Velocity * seconds);
        if (!mesh.Find(to, HeightReachMetres, out _, out float height))
        {
            if (mesh.Find(start, HeightReachMetres, out _, out _))
            {
                to = StepAtEdge(mesh, start, to, out height);
            }
            else
            {
                // The agent was placed or pushed off the ground and returns straight to it.
                height = mesh.Nearest(to, HeightReachMetres, -1)?.Position.Y ?? start.Y;
            }
        }

        // Each cell has a single height, so without a limit the agent would jump from cell to cell on stairs and slopes.
        float climb = ((Velocity.Length() * 1.2f) + 0.3f) * seconds;
        // At 1.5 m/s and 0.02 s the height changes by at most (1.8 + 0.3) * 0.02 = 0.042 m. The
        // constant 0.3 lets a slow agent still settle on the ground.
        Transform.Position = to with { Y = start.Y + Math.Clamp(height - start.Y, -climb, climb) };
        return (to - start) / seconds;
    }

    /// <summary>
    /// Tries a sidestep as long as the step itself, to either side, then the X part of the step
    /// alone, then the Z part, which slides the agent along a wall. If none of these is on the
    /// mesh, it stays where it is.
    /// </summary>
    private static Vector3 StepAtEdge(NavMesh mesh, Vector3 start, Vector3 to, out float height)
    {
        var step = to - start;
        var across = new Vector3(step.Z, 0f, -step.X);
        foreach (var side in new ReadOnlySpan<Vector3>([across, -across]))
        {
            // If the path cuts a corner too closely, the way ahead is open a little to the side.
            if (mesh.Find(to + (Vector3.Normalize(side) * NavGrid.CellMetres), HeightReachMetres, out _, out _)
                && mesh.Find(start + side, HeightReachMetres, out _, out height))
            {
                return start + side;
            }
        }

        if (mesh.Find(start with { X = to.X }, HeightReachMetres, out _, out height))
        {
            return start with { X = to.X };
        }

        if (mesh.Find(start with { Z = to.Z }, HeightReachMetres, out _, out height))
        {
            return start with { Z = to.Z };
        }

        height = start.Y;
        return start;
    }

    /// <summary>
    /// Flies straight to the corner at full speed, height included, without asking the mesh.
    /// </summary>
    private void Jump(float seconds)
    {
        IsJumping = true;
        var way = _corners[0].Position - Transform.Position;
        float length = way.Length();
        float step = Speed * seconds;
        if (length > step)
        {
            Velocity = way * (Speed / length);
            Transform.Position += Velocity * seconds;
            Turn(seconds);
            return;
        }

        Transform.Position = _corners[0].Position;
        // The corner remains as a plain place. If it still counted as a jump, the next Move would
        // start Jump again.
        _corners[0] = new NavCorner(_corners[0].Position);
        IsJumping = false;
    }

    private void CheckProgress(Vector3 wish, Vector3 made, float seconds)
    {
        float speed = wish.Length();
        // Progress is the part of the motion that points along the wish, and it must exceed a
        // fifth of the wished speed: above 0.3 m/s for a wish of 1.5. Very slow wishes, such as
        // those of a paused agent, don't count as hindered.
        if (speed < 0.1f || Vector3.Dot(made, wish) > 0.2f * speed * speed)
        {
            _hinderedSeconds = 0f;
            return;
        }

        _hinderedSeconds += seconds;
        if (_hinderedSeconds > MostHinderedSeconds)
        {
            _hinderedSeconds = 0f;
            _stubbornSeconds = 2f * MostHinderedSeconds;
            NeedsWay = Destination is not null;
        }
    }

    private void Turn(float seconds)
    {
        var way = Flat(Velocity);
        float pace = way.Length();
        // Skips the turn when the agent already faces within about 0.8 degrees of its way, or
        // moves too slowly for a reliable direction.
        if (TurnDegreesPerSecond > 0f && pace > 0.1f && Vector3.Dot(Transform.Forward, way) < 0.9999f * pace)
        {
            float now = Transform.WorldAngles.Y;
            float wanted = MathF.Atan2(way.X, way.Z) * Turning.DegreesPerRadian;
            float most = TurnDegreesPerSecond * seconds;
            // At 360 degrees per second and 0.02 s, the turn is at most 7.2 degrees, taken the
            // shorter way round.
            float turn = Math.Clamp(Angles.Difference(now, wanted), -most, most);
            if (MathF.Abs(turn) > 0.01f)
            {
                Transform.Rotation = Angles.ToRotation(0f, now + turn, 0f);
            }
        }
    }
}
