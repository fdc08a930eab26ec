/*
 * Marks where a shopkeeper stands and shows a closed sign there while nobody is. OnStart builds
 * the sign as a child, and OnFrame switches it about once a second, depending on whether an active
 * object with the given tag is within 2 m. The spots for customers and the street are measured
 * from the same transform, straight ahead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

/// <summary>The place of a shopkeeper, who looks over the counter.</summary>
public sealed class Counter : Component
{
    private const float ShopkeeperToCustomerMetres = 2f;

    private const float ShopkeeperToStreetMetres = 7f;

    private const float ShopkeeperRadiusMetres = 2f, CheckSeconds = 1f;

    private static readonly Vector3 SignOffset = new(0f, 0.72f, 1.5f);

    private SceneObject _closedSign = null!;
    /// <summary>
    /// Starts at 0, so that the first frame already checks.
    /// </summary>
    private float _secondsToCheck;

    public bool HasDescribedGoods { get; set; }

    public Vector3 CustomerSpot => Transform.Position + (Transform.Forward * ShopkeeperToCustomerMetres);

    public Vector3 StreetSpot => Transform.Position + (Transform.Forward * ShopkeeperToStreetMetres);

    protected override void OnStart()
    {
        _closedSign = Object.AddChild("Closed", SignOffset);
        ClosedSign.Prop.Build(_closedSign);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsToCheck -= seconds;
        if (_secondsToCheck <= 0f)
        {
            _secondsToCheck = CheckSeconds;
            _closedSign.ActiveSelf = !World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN)
                .Any(p => p.Active && Vector3.Distance(p.Transform.Position, Transform.Position) < ShopkeeperRadiusMetres);
        }
    }
}
