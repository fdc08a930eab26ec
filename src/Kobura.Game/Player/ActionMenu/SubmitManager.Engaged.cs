using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What or whom the player is busy with.</summary>
public sealed partial class SubmitManager
{
    /// <summary>The player or girl being carried, or the cart being pushed; null for none. It may have gone in the meantime.</summary>
    public SceneObject? tmpAI_NPC { get; private set; }

    /// <summary>The thing that the player uses or holds; null for none.</summary>
    public SceneObject? tmpAI_GenericItem { get; private set; }

    public void setTMPAI_NPC(SceneObject? value) => tmpAI_NPC = value;

    public void setTMPAI_GenericItem(SceneObject? value) => tmpAI_GenericItem = value;
}
