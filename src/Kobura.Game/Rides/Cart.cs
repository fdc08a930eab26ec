/*
 * Makes a shopping cart a carrier with a single passenger seat. The prompt offers to put in the
 * student whom the player is carrying: StudentToPutIn decides whether that is possible, and
 * TakeAlong lifts the student and invites them to ride. While the cart is pushed, each physics
 * step in which it moves also looks for people ahead of the pusher.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>The basket of a shopping cart, in which a friend can kneel.</summary>
public sealed class Cart : Carrier
{
    [Listed(Order = 1)]
    private static readonly RideKind Kind = new("SHOPPING_CART", "Shopping cart", "cart", static _ => LooseThings.BuildCart)
    {
        UsualTemplate = "rides/cart", UsualCoatKey = "Cart", IsPushed = true,
    };

    [Listed]
    private static readonly Prompt PutIn =
        new(AllStaticMemberVariable.Tag.SHOPPING_CART, static (_, it) => StudentToPutIn(it) is null ? "" : "Take along", static (_, it) => TakeAlong(it))
        {
            MiddleHeightMetres = 0.9f, CostBonus = 0.3f,
        };

    private Vector3 _last;

    public override float CameraToRiderMetres => 4.2f;

    public override float HalfWidth => 0.35f;

    public override float HalfLength => 0.55f;

    protected override void OnPhysicsStep(float seconds)
    {
        // The limit is a squared distance, so about 3 mm in one step counts as moving.
        bool isMoving = Vector3.DistanceSquared(_last, Transform.Position) > 1e-5f;
        _last = Transform.Position;
        if (isMoving && Object.Get<ShoppingCartItself>()?.Pusher is { } pusher)
        {
            Bystanders.MetresToPerson(pusher, pusher.Transform.Position + (Vector3.UnitY * 0.6f), pusher.Transform.Forward, 0.3f, 2.6f);
        }
    }

    private static SceneObject? StudentToPutIn(SceneObject cart) =>
        cart.Get<Cart>() is { IsOwn: true } it && it.Saddles[0].Seat.IsFree ? Avatar.Own(cart.World)?.Object.Get<CarryingFallen>()?.Student : null;

    private static void TakeAlong(SceneObject cart)
    {
        // Asked again here, because the seat or the carried student can have changed since the
        // prompt got its text.
        if (StudentToPutIn(cart) is { } student)
        {
            Npc.FallingOver.Lift(student);
            RidingStudents.Invite(student, cart.Get<Cart>());
        }
    }

    internal static void AddTo(SceneObject it)
    {
        // The number is 1 because NearestFreeSeat passes over seat 0. It is still Saddles[0],
        // being the only seat.
        Saddle.AddTo(it, new Vector3(0f, 0.5f, -0.02f), 1, RideThings.Pillow);
        it.Add(new Cart { Coat = RideCoat.All.First(static c => c.Key == "Cart") });
    }
}
