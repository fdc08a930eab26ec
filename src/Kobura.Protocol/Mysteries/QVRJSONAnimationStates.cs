namespace Kobura.Protocol.Mysteries;

/// <summary>Feelings and gestures of people, each with the seconds until it begins.</summary>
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
