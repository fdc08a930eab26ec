using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>Marks a person or a thing that can be talked to. Enabling this component begins the conversation.</summary>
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
