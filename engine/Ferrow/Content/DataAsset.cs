namespace Ferrow;

public abstract class DataAsset : FerrowObject
{
}
