using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>An additional tab behind a button of the footer, in front of the button's usual tabs. Mark a static field with [Listed].</summary>
public sealed record FooterTab(string EntryTitle, MenuDoor Door, Func<bool> IsInEdition);
