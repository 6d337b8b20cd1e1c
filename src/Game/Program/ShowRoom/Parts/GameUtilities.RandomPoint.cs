namespace TobHelper;

partial class GameUtilities
{
    private const int Attempts = 30;
    private const float Room = 0.5f; // world units to all sides

    /// <summary>Looks for a random place where nothing stands or lies.</summary>
    /// <returns>False if there seems to be no room.</returns>
    public static bool RandomPoint(Vector2 center, float range, out Vector2 result)
    {
        var loop = GameLoop.Current;
        var found = new List<Collider>();
        for (var i = 0; i < Attempts; i++)
        {
            result = center + loop.Random.InCircle() * range;
            loop.Physics.FindInCircle(result, Room, found);
            if (found.TrueForAll(collider => collider.IsTrigger))
                return true;
        }

        result = Vector2.Zero;
        return false;
    }
}
