using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>Something above the maps under "Where to?". Mark a static one with [Listed].</summary>
/// <param name="Make">Null where the edition hasn't got it.</param>
public sealed record JourneyPart(Func<SideMenu, Widget?> Make);
