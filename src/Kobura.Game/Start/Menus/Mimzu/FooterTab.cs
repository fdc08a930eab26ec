using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>An additional tab behind a button of the footer, before the others. Mark a static field with [Listed].</summary>
/// <param name="Entry">The button's text, such as "Play".</param>
/// <param name="IsThere">Whether the edition has the tab.</param>
public sealed record FooterTab(string Entry, MenuDoor Door, Func<bool> IsThere);
