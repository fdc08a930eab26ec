namespace Kobura.Protocol.Mysteries;

/// <summary>Who shows which feeling or gesture, and after how many seconds.</summary>
public sealed class QVRJSONAnimationStates
{
    public List<QVRJSONAnimationState> chars = [];

    public sealed class QVRJSONAnimationState
    {
        /// <summary>Name of an object, or "Player".</summary>
        public string npc = "";

        public string state = "";
        public float delay;
    }
}
