using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public ControlSettings controls = new();

    public sealed class ControlSettings : LastingRecord
    {
        /// <summary>Actions whose keys the player changed, each with its keys; see Interface.Controls.</summary>
        public Dictionary<string, string> KEYS = [];

        /// <summary>Whether the mouse turns the view without a button held.</summary>
        public bool mouseLooks;

        public bool showsJoystick;
    }
}
