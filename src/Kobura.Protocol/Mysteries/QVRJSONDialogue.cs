using static Kobura.Protocol.Mysteries.QVRJSONAnimationStates;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Protocol.Mysteries;

/// <summary>A line that somebody says.</summary>
public sealed class QVRJSONDialogue
{
    public const string Silent = "na", Player = "Player";

    /// <summary>How a custom action begins that plays a sound; its name follows.</summary>
    public const string Sounds = "sound ";

    /// <summary>The speaker: the name of an object, "Player", or empty.</summary>
    public string keyNPC = "";

    public string state = "", text = "";

    /// <summary>Something else that begins with the line: a sound, or a note for the log.</summary>
    public string customAction = "";

    /// <summary>A line of the voices that the server keeps.</summary>
    public string voiceID = Silent;

    public float delay;

    public QVRJSONCameraControl camera = new();

    /// <summary>What people show meanwhile.</summary>
    public List<QVRJSONAnimationState> chars = [];

    /// <summary>Makes the line a question: these follow a yes, the next line follows a no.</summary>
    public List<QVRJSONDialogue>? jsonDialoguesQVR;
}
