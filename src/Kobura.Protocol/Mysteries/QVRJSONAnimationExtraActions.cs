namespace Kobura.Protocol.Mysteries;

/// <summary>Who turns to whom: "lookAt" for two people, "lookAtObject" for a person and a thing.</summary>
public sealed class QVRJSONAnimationExtraActions
{
    public List<QVRJSONAnimationExtraAction> actions = [];

    public sealed class QVRJSONAnimationExtraAction
    {
        public string npc1 = "", npc2 = "", action = "";

        /// <summary>Seconds until they do.</summary>
        public float delay;
    }
}
