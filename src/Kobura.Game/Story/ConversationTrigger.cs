using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>Makes its object somebody or something to talk to: switching it on begins the conversation.</summary>
public sealed class ConversationTrigger : Component
{
    public ConversationTrigger() => Enabled = false;

    /// <summary>Its title.</summary>
    public string Conversation { get; set; } = "";

    /// <summary>Where in it to begin; empty for its beginning.</summary>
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
