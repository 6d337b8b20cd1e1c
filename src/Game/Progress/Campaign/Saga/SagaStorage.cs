namespace TobHelper;

public sealed class SagaStorage
{
    /// <summary>The numbers of chapters whose bonus was claimed.</summary>
    public List<int> claimedChapterIndexes = [];
}

partial class Data
{
    public SagaStorage saga = new();
}
