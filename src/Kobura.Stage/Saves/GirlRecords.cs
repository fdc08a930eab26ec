namespace Kobura.Stage.Saves;

/// <summary>Creates the records of the school's girls as a new game has them. Mark a static field of this type with [Listed].</summary>
public sealed record GirlRecords(Func<List<JSONQuessa>> Read);
