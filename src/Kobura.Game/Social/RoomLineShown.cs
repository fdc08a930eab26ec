using Kobura.Game.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>A line of the room's chat.</summary>
/// <param name="Account">Account of the speaker.</param>
/// <param name="Tag">How their name is written; null while it isn't known.</param>
/// <param name="Text">With harmless tags only.</param>
/// <param name="At">Time of the game at which it was heard.</param>
internal sealed record RoomLineShown(long Account, string Name, NameTag? Tag, string Text, MotionTextManager.DoColor Color, double At);
