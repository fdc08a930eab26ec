using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>An additional tab of the menu that a footer button opens. It comes before the usual tabs. Mark a static field with [Listed].</summary>
public sealed record FooterTab(string EntryTitle, MenuDoor Door, Func<bool> IsInEdition);
