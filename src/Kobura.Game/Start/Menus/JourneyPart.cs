using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>A part above the maps under "Where to?". Mark a static field with [Listed].</summary>
/// <param name="Make">Returns null in editions without the part.</param>
public sealed record JourneyPart(Func<SideMenu, Widget?> Make);
