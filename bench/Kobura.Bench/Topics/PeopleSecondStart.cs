namespace Kobura.Bench.Topics;

/// <summary>New people at later starts. Needs the folder that <see cref="PeopleFirstStart"/> leaves.</summary>
internal sealed class PeopleSecondStart() : NewPeople(isFirstStart: false);
