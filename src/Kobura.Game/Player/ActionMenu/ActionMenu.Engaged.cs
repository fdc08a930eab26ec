using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using GAction = Kobura.Game.Foundation.AllStaticMemberVariable.GAction;

namespace Kobura.Game.Player;

/// <summary>What or whom the player is busy with, and the way out of it.</summary>
public sealed partial class ActionMenu
{
    private readonly Dictionary<GAction, Action<SceneObject?>> _endings = [];

    /// <summary>The player or girl being carried, or the cart being pushed; null for none.</summary>
    public SceneObject? tmpAI_NPC { get; private set; }

    /// <summary>The thing that the player uses or holds; null for none.</summary>
    public SceneObject? tmpAI_GenericItem { get; private set; }

    public void setTMPAI_NPC(SceneObject? value) => tmpAI_NPC = value;

    public void setTMPAI_GenericItem(SceneObject? value) => tmpAI_GenericItem = value;

    /// <summary>Lets go of whom the player is busy with: they stand where they are, free to move.</summary>
    public void setTMPAI_ParentNull()
    {
        if (tmpAI_NPC is { IsDestroyed: false } other)
        {
            Release(other);
        }

        tmpAI_NPC = null;
    }

    /// <summary>
    /// Says what else has to happen when an engagement ends, such as telling the other player. It gets whom or what the player
    /// was busy with; null if they have gone.
    /// </summary>
    public void EndsWith(GAction engagement, Action<SceneObject?> ending) => _endings[engagement] = ending;

    /// <summary>Ends whatever the player is busy with. The controls come back in any case.</summary>
    public void make()
    {
        var (engagement, other) = (AllStaticMemberVariable.G_ACTION, tmpAI_NPC is { IsDestroyed: false } there ? there : null);
        AllStaticMemberVariable.resetGAction();
        enableEverything();
        setTMPAI_ParentNull();
        tmpAI_GenericItem = null;
        if (UIOptions.Instance.targetPlayer is { } player)
        {
            Release(player);
            player.Get<Sitter>()?.StandUp();
        }

        _endings.GetValueOrDefault(engagement)?.Invoke(other);
    }

    /// <summary>Puts down a tool or an instrument.</summary>
    public void drop()
    {
        UIOptions.Instance.targetPlayer?.Get<HeldLook>()?.Show();
        enableEverything();
    }

    private static void Release(SceneObject who)
    {
        if (who.Transform.Parent is not null)
        {
            // Being carried tilts people; they stand upright again.
            who.Transform.SetParent(null, keepWorld: true);
            who.Transform.Rotation = Angles.Look(who.Transform.Forward with { Y = 0f } + new Vector3(0f, 0f, 1e-4f));
        }

        if (who.Get<ThirdPersonCharacter>() is { } body)
        {
            body.stopCarryingAB();
            body.setBusy(false);
            body.setAnimationBool("RidingHorseIdle", false);
        }

        who.Get<CharacterBody>()?.Enabled = true;
        who.Get<NavAgent>()?.Enabled = true;
    }
}
