/*
 * Flies a kite for a Gathering, which has to be on the same object before this component wakes.
 * The kite shows while somebody is in role 0 and hangs from that person's right hand.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

public sealed class FlyingKite : Component
{
    private static readonly Prop Kite = new(static m => Outdoors.DrawKite(m, Vector3.Zero, new Vector3(0.8f, 4.6f, 8f), Palette.Coral));

    private Gathering _group = null!;
    private SceneObject _kite = null!;

    protected override void OnWake()
    {
        _group = Object.Get<Gathering>()!;
        _kite = Object.AddChild("Kite");
        Kite.Build(_kite);
        _kite.ActiveSelf = false;
    }

    protected override void OnLateFrame(float seconds)
    {
        _kite.ActiveSelf = _group.PeopleInRoles[0] is { IsDestroyed: false };
        if (_kite.ActiveSelf && _group.PeopleInRoles[0]!.Get<Skeleton>()?["RightHand"] is { } hand)
        {
            // Starting again each hour keeps the number small enough for a float to stay precise.
            float time = (float)(World.Time.Now % 3600d);
            // Two waves of different speed make the sway look irregular; it stays within 11
            // degrees sideways and 6 degrees up or down.
            float side = (7f * MathF.Sin(time * 0.7f)) + (4f * MathF.Sin(time * 1.9f));
            float up = (4f * MathF.Sin(time * 0.9f)) + (2f * MathF.Sin(time * 2.3f));
            _kite.Transform.SetPositionAndRotation(hand.Position, Transform.Rotation * Angles.ToRotation(up, side, side * 0.4f));
        }
    }
}
