using System.Xml;
using System.Xml.Serialization;

namespace TLW;

/// <summary>
/// What <see cref="SMLReader"/> reads of a workbook file; its other elements and attributes don't matter. The serializer sets
/// an array to null when the file has no such element.
/// </summary>
[XmlRoot("Workbook")]
public sealed class WorkbookXml
{
    [XmlAnyAttribute]
    public XmlAttribute[] XAttributes = [];

    [XmlElement("Worksheet")]
    public WorksheetXml[]? Worksheets;

    public sealed class WorksheetXml
    {
        [XmlAttribute]
        public string Names = "";

        [XmlElement]
        public TableXml Table = new();
    }

    public sealed class TableXml
    {
        [XmlElement("Row")]
        public RowXml[]? Rows;
    }

    public sealed class RowXml
    {
        [XmlElement("Cell")]
        public CellXml[]? Cells;
    }

    public sealed class CellXml
    {
        [XmlElement]
        public string Data = "";
    }
}
