namespace Kobura.Stage.Saves;

/// <summary>The records with which the girls of the school begin: new ones at each call. Mark a static field with [Listed] to add it.</summary>
public sealed record GirlRecords(Func<List<JSONQuessa>> Read);
