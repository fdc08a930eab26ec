using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

/// <summary>A further page of the menu in which players dress. Mark a static one with [Listed].</summary>
/// <param name="Title">What its tab says.</param>
/// <param name="View">The camera's view of the avatar there.</param>
/// <param name="IsThere">Whether the edition has it.</param>
internal sealed record LookPage(string Title, string View, Func<bool> IsThere, Func<SideMenu, Column> Make);
