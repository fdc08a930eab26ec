namespace Kobura.Bench.Topics;

/// <summary>Needs the folder that <see cref="PeopleFirstStart"/> leaves.</summary>
internal sealed class PeopleSecondStart() : NewPeople(isFirstStart: false);
