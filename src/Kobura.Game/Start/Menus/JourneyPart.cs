using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>An addition to the menu "Where to?", above its list of maps. Mark a static field with [Listed].</summary>
public sealed record JourneyPart(Func<SideMenu, Widget?> Make);
