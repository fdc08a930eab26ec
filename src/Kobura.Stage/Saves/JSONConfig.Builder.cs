using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    /// <summary>How placed things look: a place in Builder.ThingLook.All.</summary>
    public int mapShader = 5;

    /// <summary>Energy balls knock placed things loose.</summary>
    public bool destroyable = true;

    public BuildingSettings building = new();

    public sealed class BuildingSettings : LastingRecord
    {
        /// <summary>Accounts of players whose things this one sees, friends aside.</summary>
        public List<long> buildersShown = [];

        /// <summary>What hosts build and load into their rooms isn't shown.</summary>
        public bool refusesWorlds;

        /// <summary>The sky over the builder's green, as a world without things; empty for the usual one.</summary>
        public string greenSky = "";
    }
}
