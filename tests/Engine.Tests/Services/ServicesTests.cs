namespace Sproutmere.Engine.Tests;

public sealed class ServicesTests
{
    [Fact]
    public void AMissingServiceIsNamedWithWhoAsksAndWhereToLook()
    {
        var services = new Services(new Bindings().Install(new MillInstaller()));

        var fault = Assert.Throws<InjectionException>(() => services.Inject(new Baker()));
        Assert.Contains(nameof(Baker), fault.Message);
        Assert.Contains(nameof(Oven), fault.Message);
        Assert.Contains(nameof(MillInstaller), fault.Message);

        fault = Assert.Throws<InjectionException>(() => new Services(new Bindings().Install(new BakeryInstaller())));
        Assert.Contains(nameof(BakeryInstaller), fault.Message);
        Assert.Contains(nameof(Oven), fault.Message);
    }

    [Fact]
    public void ASceneSeesTheProgramsServicesAndMakesItsOwn()
    {
        using var program = new Services(new Bindings().Install(new MillInstaller()));
        var bindings = new Bindings();
        bindings.Single<Oven>();
        using var scene = new Services(bindings, program);
        var baker = new Baker();
        scene.Inject(baker);

        Assert.Same(program.Get<Mill>(), scene.Get<Mill>());
        Assert.Same(scene.Get<Oven>(), baker.Oven);
        Assert.Null(baker.Apprentice);
        Assert.Same(baker.Oven, scene.Create<Bread>().Oven);
    }

    private sealed class MillInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single<Mill>();
    }

    private sealed class BakeryInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single<Bread>();
    }

    private sealed class Mill;

    private sealed class Oven;

    private sealed class Flour;

    private sealed class Bread(Oven oven)
    {
        public Oven Oven => oven;
    }

    private sealed class Baker
    {
        public Oven Oven { get; private set; }
        public Flour Apprentice { get; private set; }

        public void Construct(Oven oven, Flour apprentice = null)
        {
            Oven = oven;
            Apprentice = apprentice;
        }
    }
}
