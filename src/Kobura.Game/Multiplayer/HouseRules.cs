using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

public sealed class HouseRules : WorldSystem
{
    public Customs ForbiddenByHost { get; set; }

    /// <summary>The message for the player; null if the activity is allowed.</summary>
    public string? WhyNot(Customs wanted) =>
        wanted == Customs.None ? null
        : (ForbiddenByHost & wanted) != 0 ? "This room doesn't allow it"
        : Journey.All.FirstOrDefault(j => (j.Forbids & wanted) != 0 && AllStaticMemberVariable.isThisSceneLoaded(j.Scene))?.ForbidsBecause;
}
