using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

/// <summary>The place of a shopkeeper, who looks over the counter. A sign hangs on the counter while the place is empty.</summary>
public sealed class Counter : Component
{
    private const float AcrossIt = 2f;

    private const float ToTheStreet = 7f;

    private const float Near = 2f, LookEvery = 1f;

    private static readonly Vector3 AtTheFront = new(0f, 0.72f, 1.5f);

    private SceneObject _closed = null!;
    private float _untilLook;

    public bool HasTold { get; set; }

    public Vector3 Before => Transform.Position + (Transform.Forward * AcrossIt);

    public Vector3 Outside => Transform.Position + (Transform.Forward * ToTheStreet);

    protected override void OnStart()
    {
        _closed = Object.AddChild("Closed", AtTheFront);
        ClosedSign.Prop.Build(_closed);
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            _closed.ActiveSelf = !World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN)
                .Any(p => p.Active && Vector3.Distance(p.Transform.Position, Transform.Position) < Near);
        }
    }
}
