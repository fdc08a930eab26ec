using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

/// <summary>What an avatar does with whatever its hands hold.</summary>
[PartOf(Home.Avatar)]
public sealed class Hands : AvatarPart
{
    /// <summary>What a click into the map does: throws what both hands hold, or uses the tool in the hand.</summary>
    [MenuAction("RIFLE", "V4")]
    public void Use()
    {
        if (Body is not { m_SitPose1: false, m_ShoppingCart: false, m_Swimming: false } body)
        {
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
        else if (Body is { HeldThing: not null, m_SitPose1: true })
        {
            Object.Get<Sitter>()?.StandUp();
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

    /// <summary>Stops aiming and cleaning and puts the tool back onto the back.</summary>
    [MenuAction("RIFLE", "V2")]
    public void PutToolAway()
    {
        Object.Get<Aiming>()?.Stop();
        Object.Get<ToolBelt>()?.Take(null);
    }

    /// <summary>Both hands free, as one goes into the water.</summary>
    public void LetGo()
    {
        PutToolAway();
        Body.stopShoppingCart();
        Body.dropItem(false);
    }
}
