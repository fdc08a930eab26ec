using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>What an avatar does with whatever its hands hold.</summary>
[PartOf(Home.Avatar)]
public sealed class Hands : AvatarPart
{
    /// <summary>What a click into the map does: throws what both hands hold, or uses the tool in the hand.</summary>
    [MenuAction("RIFLE", "V4")]
    public void Use()
    {
        var body = Body;
        if (body.isSitting())
        {
            return;
        }

        if (Disguise.HidesAsAnimal(Object))
        {
            World.Do(new AnimalCall());
            return;
        }

        if (Object.Get<Carrying>() is { Carried: not null } friend)
        {
            friend.Throw();
            return;
        }

        if (body.HeldThing is not null)
        {
            body.dropItem(true);
            return;
        }

        switch (Object.Get<ToolBelt>()?.InHand?.Use)
        {
            case ToolUse.Aim when body.m_CrossbowAim:
                Object.Get<Aiming>()?.Shoot();
                break;
            case ToolUse.Aim:
                Object.Get<Aiming>()?.Aim();
                break;
            case ToolUse.Clean:
                Object.Get<Cleaning>()?.Toggle();
                break;
            case ToolUse.Swing:
            case null when Object.Get<Presence>()?.IsArmed == true:
                Object.Get<Sparring>()?.Swing();
                break;
        }
    }

    /// <summary>Frees the hands: what they hold goes to the ground, a tool back onto the back.</summary>
    public void PutDown()
    {
        if (Body.m_ShoppingCart)
        {
            Body.stopShoppingCart();
        }
        else if (Body.HeldThing is not null)
        {
            Body.dropItem(false);
        }
        else if (Body.m_CrossbowAim)
        {
            Object.Get<Aiming>()?.Stop();
        }
        else
        {
            PutToolAway();
        }
    }

    [MenuAction("RIFLE", "V2")]
    private void PutToolAway() => Object.Get<ToolBelt>()?.Take(null);
}
