using static Kobura.Protocol.Mysteries.QVRJSONAnimationStates;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONDialogue
{
    public const string Silent = "na", Player = "Player";

    /// <summary>Prefix of a custom action that plays a sound. The sound's name follows.</summary>
    public const string Sounds = "sound ";

    /// <summary>The speaker: the name of an object, "Player", or empty.</summary>
    public string keyNPC = "";

    public string state = "", text = "";

    /// <summary>An additional action at the start of the line: a sound, or a note for the log.</summary>
    public string customAction = "";

    public string voiceID = Silent;

    public float delay;

    public QVRJSONCameraControl camera = new();

    public List<QVRJSONAnimationState> chars = [];

    /// <summary>The lines after a yes, if this line is a question. After a no the next line follows.</summary>
    public List<QVRJSONDialogue>? jsonDialoguesQVR;
}
