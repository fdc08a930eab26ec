using Kobura.Engine;

namespace Kobura.Game.Story;

public sealed class ConversationTrigger : Component
{
    public ConversationTrigger() => Enabled = false;

    public string Conversation { get; set; } = "";

    /// <summary>The entry at which to begin; empty for the start.</summary>
    public string Entry { get; set; } = "";

    /// <summary>The speaker called "You".</summary>
    public SceneObject? Actor { get; set; }

    protected override void OnEnable()
    {
        if (Actor is null || !DialogueManager.Instance.StartConversation(Conversation, Actor, Object, Entry))
        {
            Enabled = false;
        }
    }
}
