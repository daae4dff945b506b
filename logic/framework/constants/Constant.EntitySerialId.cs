namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Serial ids of the entities that exist once in a scene.</summary>
    public static class EntitySerialId
    {
        public const int NewSceneObject = -1;
        public const int Ball = -2;
    }
}
