using Kobura.Game.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <param name="Tag">The speaker's name with its style; null while unknown.</param>
/// <param name="Text">The text, with harmless tags only.</param>
internal sealed record RoomLineShown(long Account, string Name, NameTag? Tag, string Text, MotionTextManager.DoColor Color, double ArrivalTime);
