using Kobura.Engine;

namespace Kobura.Stage.People;

public static class PersonBuilder
{
    /// <summary>The first person that a game builds takes too long for a frame. Call this on a worker thread first.</summary>
    public static void Rehearse()
    {
        using var world = new World();
        world.Add(new PeopleWorkshop(workers: 0));
        Build(world.Create("Rehearsal"), new Look());
        world.Run(0.1f);
    }

    /// <summary>The body shows some frames later, when it is made; <see cref="Person.Finish"/> waits for it.</summary>
    public static Person Build(SceneObject it, Look look)
    {
        var body = it.AddChild("Body").AddChild("Costume");
        var skeleton = HumanSkeleton.Build(it);
        var renderer = body.Add<SkinnedMeshRenderer>(r => r.Skeleton = skeleton);

        // Added before the person, who needs it at once if the look is ready.
        it.Add<Worn>();
        var person = it.Add<Person>(p =>
        {
            p.Attach(renderer);
            p.Look = look;
        });
        it.Add<Face>();
        PersonController.AddTo(it);

        // Added after the components that move the legs, so that cloth hangs on their final pose.
        it.Add<SkirtSway>();
        Doors.Furnish(it, Home.Person);
        return person;
    }
}
