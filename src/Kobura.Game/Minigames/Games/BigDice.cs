/*
 * A large die that is thrown as a physics body and reports the number on top. Throw gives it a
 * random push and spin and starts the roll clock; OnFrame waits until it rests or time runs out,
 * then calls Fell once. Sides links the two halves of the code: it places the eyes on the model
 * and is searched for the result, so both must use the same order.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public sealed class BigDice : Component
{
    private const float HalfSide = 0.3f;

    private const float MostRollSeconds = 5f;

    // Directions of the sides with the numbers 1 to 6.
    private static readonly Vector3[] Sides = [Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY];

    internal static readonly Prop Shape = new(static m =>
    {
        m.Paint(Palette.White).Block(new(-HalfSide), new(HalfSide), 0.07f);
        for (int side = 0; side < 6; side++)
        {
            var up = Sides[side];
            // Rotating the coordinates of an axis gives the two other axes, which span the face.
            // For up = (0, 1, 0) they are (1, 0, 0) and (0, 0, 1).
            var (a, b) = (new Vector3(up.Y, up.Z, up.X), new Vector3(up.Z, up.X, up.Y));
            int eyes = side + 1;
            for (int i = 0; i < 9; i++)
            {
                var (x, y) = ((i % 3) - 1, (i / 3) - 1);
                // Picks eyes on a grid of three by three: the middle for odd numbers, the middle
                // of the left and right columns for 6, one diagonal from 2 and all corners from 4.
                // So 5 gets four corners and the middle. The discs sit 0.003 above the face so
                // that they don't flicker against it.
                bool isEye = (x, y) switch
                {
                    (0, 0) => eyes % 2 == 1,
                    (0, _) => false,
                    (_, 0) => eyes == 6,
                    _ => eyes >= 4 || (eyes >= 2 && x == y),
                };
                if (isEye)
                {
                    m.Paint(eyes == 1 ? Palette.Red : Palette.Navy).Disc((up * (HalfSide + 0.003f)) + (a * x * 0.15f) + (b * y * 0.15f), up, 0.055f, 14);
                }
            }
        }
    });

    private RigidBody _body = null!;
    /// <summary>
    /// Seconds since the throw, or negative while no roll is being timed.
    /// </summary>
    private float _rollSeconds = -1f;

    public bool IsRolling => _rollSeconds >= 0f;

    /// <summary>Called after each throw with the number on top.</summary>
    public Action<int>? Fell { get; set; }

    public void Throw()
    {
        var random = World.Random;
        float Any() => (random.NextSingle() * 2f) - 1f;
        _rollSeconds = 0f;
        _body.WakeUp();
        _body.Velocity = new Vector3(Any() * 1.2f, 5f + random.NextSingle(), Any() * 1.2f);
        _body.Spin = new Vector3(Any(), Any(), Any()) * 14f;
    }

    protected override void OnWake()
    {
        Shape.Build(Object);
        Object.Add<BoxCollider>(static c => c.Size = new Vector3(2f * HalfSide));
        _body = Object.Add<RigidBody>(static b => (b.Mass, b.Friction, b.Bounciness, b.SpinDampingPerSecond) = (2f, 0.7f, 0.25f, 0.7f));
    }

    protected override void OnFrame(float seconds)
    {
        if (!IsRolling)
        {
            return;
        }

        _rollSeconds += seconds;
        // The first 0.6 seconds don't count as rest, and slow movement alone isn't enough while
        // the die still spins.
        bool isStill = _rollSeconds > 0.6f && _body.Velocity.Length() < 0.05f && _body.Spin.Length() < 0.1f;
        if (isStill || _rollSeconds > MostRollSeconds)
        {
            // Cleared before the call, so that a handler of Fell can throw again at once without
            // its new roll being wiped out.
            _rollSeconds = -1f;
            Fell?.Invoke(Enumerable.Range(1, 6).MaxBy(n => Vector3.Transform(Sides[n - 1], Transform.Rotation).Y));
        }
    }
}
