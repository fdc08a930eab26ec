/*
 * Lets the character push a cart, as an engagement that bars walking, posture and hands while it
 * lasts. Beginning it runs TakeCart and ending it runs LeaveCart, so stopShoppingCart only has to
 * end the engagement. A held thing can also be moved from the arms into a cart.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private const int PushingStyle = 21;

    private static readonly Engagement Pushing =
        new("pushes", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Dressing | Bars.Travelling) { EndButton = "CANCEL" };

    private ShoppingCartItself? _cart;

    public bool pushShoppingCart(SceneObject cart) =>
        !m_ShoppingCart && cart.Get<ShoppingCartItself>() is { IsPushed: false } itself
        && Engagements.Of(Object).Begin(Pushing with { With = cart, Begins = () => TakeCart(itself), Ends = LeaveCart });

    public void stopShoppingCart() => Engagements.Of(Object).End(Pushing);

    public bool placeHoldingObjectIntoTheShoppingCart(SceneObject cart)
    {
        if (HeldThing is not { } thing || cart.Get<ShoppingCartItself>()?.addObject(thing) != true)
        {
            return false;
        }

        Claims.Leave(thing, Object);
        // Cleared before the engagement ends: LetGo then finds nothing held and just stops the
        // animation, instead of pulling the thing out of the cart again.
        _loose = null;
        Engagements.Of(Object).End(Carrying);
        AudioManagerArchive.Instance.Play("audioPickUpObject");
        return true;
    }

    private void TakeCart(ShoppingCartItself cart)
    {
        if (!Claims.TryTake(cart.Object, Object))
        {
            // Somebody else has the claim. As _cart is still null, LeaveCart leaves the cart alone
            // and only restores the styles.
            stopShoppingCart();
            return;
        }

        (_cart, m_ShoppingCart) = (cart, true);
        cart.Push(this);
        setAnimationStyle(PushingStyle, PushingStyle, PushingStyle);
        AudioManagerArchive.Instance.Play("audioPickUpObject");
    }

    private void LeaveCart()
    {
        if (_cart is { IsDestroyed: false } cart)
        {
            cart.Push(null);
            Claims.Leave(cart.Object, Object);
        }

        (_cart, m_ShoppingCart) = (null, false);
        applySavedStyles();
    }
}
