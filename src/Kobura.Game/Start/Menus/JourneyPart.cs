using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>A part above the maps under "Where to?". Mark a static field with [Listed].</summary>
/// <param name="Make">Makes the part; gives null where the edition doesn't have it.</param>
public sealed record JourneyPart(Func<SideMenu, Widget?> Make);
