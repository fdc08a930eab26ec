using static Kobura.Protocol.Mysteries.QVRJSONAnimationStates;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Protocol.Mysteries;

/// <summary>A line that somebody says.</summary>
public sealed class QVRJSONDialogue
{
    public const string Silent = "na", Player = "Player";

    /// <summary>Who speaks: the name of an object, "Player", or nobody.</summary>
    public string keyNPC = "";

    public string state = "", text = "", customAction = "";

    /// <summary>A line of the voices that the server keeps.</summary>
    public string voiceID = Silent;

    public float delay;

    public QVRJSONCameraControl camera = new();

    /// <summary>What people show meanwhile.</summary>
    public List<QVRJSONAnimationState> chars = [];

    /// <summary>Makes the line a question: these follow a yes, the next line follows a no.</summary>
    public List<QVRJSONDialogue>? jsonDialoguesQVR;
}
