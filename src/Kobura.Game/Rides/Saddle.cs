using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>A place for one rider. Its object stands where the rider kneels or sits, facing ahead.</summary>
public sealed class Saddle : Component
{
    private const float FlutterWidthShare = 0.07f;

    private const float FluttersPerSecond = 2.2f;

    private const float FullFlutterMetresPerSecond = 5f;

    private SceneObject? _cushion, _blanket;
    private Vector3 _lastPosition;
    private float _speedShare;

    /// <summary>Counted from front to back. The rider on 0 steers.</summary>
    public int Number { get; init; }

    /// <summary>Whether riders sit as on a chair; otherwise they kneel.</summary>
    public bool IsChair { get; init; }

    public Seat Seat => Object.Get<Seat>()!;

    public Carrier Carrier => Object.GetAbove<Carrier>()!;

    /// <param name="look">Template of the cushion; empty where the ride has a seat already.</param>
    internal static Saddle AddTo(SceneObject holder, Vector3 at, int number, string look = RideThings.Cushion)
    {
        var it = holder.AddChild("Saddle", at);
        it.Add(new Seat { IsSaddle = true });
        var saddle = it.Add(new Saddle { Number = number, IsChair = look.Length == 0 });
        if (look.Length > 0)
        {
            saddle._cushion = it.World.Spawn(look, parent: it.Transform);
            foreach (var cushion in saddle._cushion.AllBelow<MeshRenderer>())
            {
                cushion.CastsShadow = false;
            }

            saddle._blanket = it.World.Spawn(RideThings.Blanket, parent: it.Transform);
            saddle._blanket.ActiveSelf = false;
        }

        return saddle;
    }

    protected override void OnFrame(float seconds)
    {
        // An animal's body appears some frames after its saddles. Until then the cushions would hang in the air.
        bool isCarried = Object.GetAbove<Animal>() is not { HasBody: false };
        if (_cushion is { } cushion && cushion.ActiveSelf != isCarried)
        {
            cushion.ActiveSelf = isCarried;
        }

        if (_blanket is { } blanket && blanket.ActiveSelf == Seat.IsFree)
        {
            blanket.ActiveSelf = !Seat.IsFree;
        }

        if (_blanket is { ActiveSelf: true } cloth && seconds > 0f)
        {
            float pace = MathF.Min(1f, Vector3.Distance(Transform.Position, _lastPosition) / seconds / FullFlutterMetresPerSecond);
            _speedShare += (pace - _speedShare) * MathF.Min(1f, 4f * seconds);
            float out_ = 1f + (_speedShare * FlutterWidthShare * (1f + MathF.Sin((float)World.Time.Now * FluttersPerSecond * MathF.Tau)));
            cloth.Transform.LocalScale = new Vector3(out_, 1f, 1f);
        }

        _lastPosition = Transform.Position;
    }
}
