using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

// Pushing a shopping cart.
public sealed partial class ThirdPersonCharacter
{
    private const int PushingStyle = 21;

    private ShoppingCartItself? _cart;

    /// <summary>Takes a cart by its handle, unless somebody else has it or the hands are full.</summary>
    public bool pushShoppingCart(SceneObject cart)
    {
        if (HeldThing is not null || m_ShoppingCart || cart.Get<ShoppingCartItself>() is not { IsPushed: false } itself)
        {
            return false;
        }

        Object.Get<Hands>()?.PutToolAway();
        if (isThisMainPlayer())
        {
            AllStaticMemberVariable.G_ACTION = AllStaticMemberVariable.GAction.PUSH_CART;
            ActionMenu.Instance.EndsWith(AllStaticMemberVariable.GAction.PUSH_CART, _ => stopShoppingCart());
            ActionMenu.Instance.disableEverything();
        }

        (_cart, m_ShoppingCart) = (itself, true);
        itself.Push(this);
        setAnimationStyle(PushingStyle, PushingStyle, PushingStyle);
        AudioManagerArchive.Instance.Play("audioPickUpObject");
        return true;
    }

    /// <summary>Lets go of it; it stays where it is.</summary>
    public void stopShoppingCart()
    {
        if (m_ShoppingCart)
        {
            m_ShoppingCart = false;
            _cart?.Push(null);
            _cart = null;
            applySavedStyles();
            if (isThisMainPlayer() && AllStaticMemberVariable.G_ACTION == AllStaticMemberVariable.GAction.PUSH_CART)
            {
                ActionMenu.Instance.make();
            }
        }
    }

    /// <summary>Puts what the hands hold into a cart.</summary>
    public bool placeHoldingObjectIntoTheShoppingCart(SceneObject cart)
    {
        if (HeldThing is not { } thing || cart.Get<ShoppingCartItself>()?.addObject(thing) != true)
        {
            return false;
        }

        _loose = null;
        setAnimationBool(Holds, false);
        AudioManagerArchive.Instance.Play("audioPickUpObject");
        return true;
    }
}
