using Tervik.Bench;

var table = new Table();
Frames.Measure(table);
Formulas.Measure(table);
return table.AllWithin ? 0 : 1;
