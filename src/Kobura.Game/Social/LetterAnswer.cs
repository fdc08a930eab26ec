using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>
/// What players can do in their inbox with letters of a kind, besides reading them. Mark a static one with [Listed]; the server
/// sends such letters by its class Letters.
/// </summary>
/// <param name="Kind">As the server names it.</param>
/// <param name="Make">Makes the buttons at the end of the row; none once it is answered.</param>
public sealed record LetterAnswer(string Kind, Func<SideMenu, Letter, IEnumerable<Widget>> Make);
