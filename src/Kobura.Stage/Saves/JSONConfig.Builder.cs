using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    /// <summary>How placed things look: an index of Builder.ThingLook.All.</summary>
    public int mapShader = 5;

    /// <summary>Whether energy balls knock placed things loose.</summary>
    public bool destroyable = true;

    public BuildingSettings building = new();

    public sealed class BuildingSettings : LastingRecord
    {
        /// <summary>Accounts whose placed things this player sees, besides friends.</summary>
        public List<long> buildersShown = [];

        /// <summary>Whether the things and worlds of a room's creator stay hidden.</summary>
        public bool refusesWorlds;

        /// <summary>The sky over the builder's green, stored as a world without things; empty for the usual sky.</summary>
        public string greenSky = "";
    }
}
