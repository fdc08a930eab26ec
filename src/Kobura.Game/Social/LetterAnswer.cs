using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>Actions in the inbox for one kind of letter.</summary>
/// <param name="Make">Makes the buttons at the end of the letter's row. Without buttons, the row ends with the letter's age.</param>
public sealed record LetterAnswer(string Kind, Func<SideMenu, Letter, IEnumerable<Widget>> Make);
