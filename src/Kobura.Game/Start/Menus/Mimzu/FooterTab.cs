using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>An additional tab behind a button of the footer, before the others. Mark a static field with [Listed].</summary>
public sealed record FooterTab(string EntryTitle, MenuDoor Door, Func<bool> IsInEdition);
