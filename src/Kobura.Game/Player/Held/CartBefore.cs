/*
 * Passes the calls of Hands on to the body's cart methods, and takes part in the choice of the
 * active thing only while the body pushes a cart.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Lets the avatar's hands hold the handle of a shopping cart.</summary>
[PartOf(Home.Avatar)]
public sealed class CartBefore : AvatarPart, IInHands
{
    private static readonly (string, string)[] PushingKeys = [("MenuDROP", "Let go")];

    int IInHands.Rank => Body.m_ShoppingCart ? 20 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => PushingKeys;

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => Body.stopShoppingCart();

    bool IInHands.Receive(SceneObject thing) => Body.pushShoppingCart(thing);
}
